// For platform/ itself: the pictures or the sound of a movie file, decoded one after the other.
#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <memory>
#include <string>

namespace platform {

struct FreeMovieParts {
    void operator()(AVFormatContext* file) const { avformat_close_input(&file); }
    void operator()(AVCodecContext* decoder) const { avcodec_free_context(&decoder); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
};

class MovieTrack {
public:
    // False when the file has no such track or nothing here can decode it.
    bool Open(const std::string& path, AVMediaType type);

    AVCodecContext& Decoder() const { return *m_decoder; }
    const AVFrame* Next();  // valid until the next call; null at the end
    // In milliseconds from the beginning of the movie.
    double StartOf(const AVFrame& frame) const;
    double LengthOf(const AVFrame& frame) const;
    double Proportions(const AVFrame& frame) const;  // of a pixel: its width by its height

private:
    bool Feed();

    std::unique_ptr<AVFormatContext, FreeMovieParts> m_file;
    std::unique_ptr<AVCodecContext, FreeMovieParts> m_decoder;
    std::unique_ptr<AVPacket, FreeMovieParts> m_packet;
    std::unique_ptr<AVFrame, FreeMovieParts> m_frame;
    AVStream* m_stream = nullptr;
};

}  // namespace platform
