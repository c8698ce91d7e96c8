// Decodes the frames or the sound of a movie file. Only for platform/.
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
    // Returns false if the file has no track of this type or if it can't be decoded.
    bool Open(const std::string& path, AVMediaType type);

    AVCodecContext& Decoder() const { return *m_decoder; }
    // Returns the next frame, or null at the end. A frame is valid until the next call.
    const AVFrame* Next();
    // These return milliseconds. The start counts from the beginning of the movie.
    double GetStartTime(const AVFrame& frame) const;
    double GetDuration(const AVFrame& frame) const;
    // Returns the width of a pixel divided by its height.
    double GetPixelAspectRatio(const AVFrame& frame) const;

private:
    bool SendNextPacket();

    std::unique_ptr<AVFormatContext, FreeMovieParts> m_file;
    std::unique_ptr<AVCodecContext, FreeMovieParts> m_decoder;
    std::unique_ptr<AVPacket, FreeMovieParts> m_packet;
    std::unique_ptr<AVFrame, FreeMovieParts> m_frame;
    AVStream* m_stream = nullptr;
};

}  // namespace platform
