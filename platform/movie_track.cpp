#include "platform/movie_track.h"

#include <vector>

#include "platform/jpeg.h"

namespace platform {

namespace {

// Finds out what the tracks contain. This also decodes their first frames, whose size has to be limited
// because a file can claim any size.
bool FindTracks(AVFormatContext* file) {
    std::vector<AVDictionary*> options(file->nb_streams);
    for (AVDictionary*& track : options) av_dict_set_int(&track, "max_pixels", kMaxPixels, 0);
    const bool areFound = avformat_find_stream_info(file, options.data()) >= 0;
    for (AVDictionary*& track : options) av_dict_free(&track);
    return areFound;
}

// Returns the duration of a frame. FFmpeg has renamed the field for it in version 6.
template <typename Frame>
std::int64_t DurationOf(const Frame& frame) {
    if constexpr (requires { frame.duration; }) {
        return frame.duration;
    } else {
        return frame.pkt_duration;
    }
}

}  // namespace

bool MovieTrack::Open(const std::string& path, AVMediaType type) {
    av_log_set_level(AV_LOG_QUIET);
    AVFormatContext* file = nullptr;
    if (avformat_open_input(&file, ("file:" + path).c_str(), nullptr, nullptr) < 0) return false;
    m_file.reset(file);
    const AVCodec* codec = nullptr;
    if (!FindTracks(file)) return false;
    const int index = av_find_best_stream(file, type, -1, -1, &codec, 0);
    if (index < 0 || codec == nullptr) return false;
    for (unsigned i = 0; i < file->nb_streams; ++i) {
        if (static_cast<int>(i) != index) file->streams[i]->discard = AVDISCARD_ALL;
    }
    m_stream = file->streams[index];
    m_decoder.reset(avcodec_alloc_context3(codec));
    m_packet.reset(av_packet_alloc());
    m_frame.reset(av_frame_alloc());
    m_decoder->max_pixels = kMaxPixels;
    return avcodec_parameters_to_context(m_decoder.get(), m_stream->codecpar) >= 0 &&
           avcodec_open2(m_decoder.get(), codec, nullptr) >= 0;
}

// Sends the track's next packet to the decoder, or tells the decoder that the track has ended. Returns false
// if the decoder already knows that.
bool MovieTrack::SendNextPacket() {
    while (av_read_frame(m_file.get(), m_packet.get()) >= 0) {
        const bool isOurs = m_packet->stream_index == m_stream->index;
        // Damaged packets are skipped, and the rest still plays.
        const bool isTaken = isOurs && avcodec_send_packet(m_decoder.get(), m_packet.get()) >= 0;
        av_packet_unref(m_packet.get());
        if (isTaken) return true;
    }
    return avcodec_send_packet(m_decoder.get(), nullptr) >= 0;
}

const AVFrame* MovieTrack::Next() {
    do {
        const int result = avcodec_receive_frame(m_decoder.get(), m_frame.get());
        if (result >= 0) return m_frame.get();
        if (result == AVERROR_EOF) return nullptr;
    } while (SendNextPacket());
    return nullptr;
}

double MovieTrack::GetStartTime(const AVFrame& frame) const {
    const std::int64_t start = m_stream->start_time == AV_NOPTS_VALUE ? 0 : m_stream->start_time;
    const std::int64_t time = frame.best_effort_timestamp;
    return time == AV_NOPTS_VALUE ? 0
                                  : static_cast<double>(time - start) * av_q2d(m_stream->time_base) * 1000;
}

double MovieTrack::GetDuration(const AVFrame& frame) const {
    if (const std::int64_t length = DurationOf(frame); length > 0)
        return static_cast<double>(length) * av_q2d(m_stream->time_base) * 1000;
    constexpr double kUsual = 40;
    return m_stream->avg_frame_rate.num > 0 ? 1000 / av_q2d(m_stream->avg_frame_rate) : kUsual;
}

double MovieTrack::GetPixelAspectRatio(const AVFrame& frame) const {
    const AVRational ratio =
        av_guess_sample_aspect_ratio(m_file.get(), m_stream, const_cast<AVFrame*>(&frame));
    return ratio.num > 0 && ratio.den > 0 ? av_q2d(ratio) : 1;
}

}  // namespace platform
