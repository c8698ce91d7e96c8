/*
 * Turns the sound track of a movie into 16-bit samples with one or two channels. `Read` hands out
 * what is left of the last decoded part and calls `DecodePart` for the next, which converts one
 * frame of the track. `Open` must succeed first, because the rate, the channels and the converter
 * depend on the opened decoder.
 */
#include "platform/movie_sound.h"

extern "C" {
#include <libswresample/swresample.h>
}

#include <algorithm>

#include "platform/movie_track.h"

namespace platform {

namespace {

class MovieSound final : public SoundReader {
public:
    ~MovieSound() override { swr_free(&m_converter); }

    bool Open(const std::string& path) {
        if (!m_track.Open(path, AVMEDIA_TYPE_AUDIO)) return false;
        AVCodecContext& decoder = m_track.Decoder();
        AVChannelLayout heard;
        av_channel_layout_default(&heard, Channels());
        // The rate is the same on both sides, so only the sample format and the channels are
        // converted.
        return swr_alloc_set_opts2(&m_converter, &heard, AV_SAMPLE_FMT_S16, Rate(), &decoder.ch_layout,
                                   decoder.sample_fmt, Rate(), 0, nullptr) >= 0 &&
               swr_init(m_converter) >= 0;
    }

    int Rate() const override { return m_track.Decoder().sample_rate; }
    // Six channels are mixed down to two, and mono stays mono.
    int Channels() const override { return std::min(m_track.Decoder().ch_layout.nb_channels, 2); }

    std::size_t Read(std::span<std::int16_t> samples) override {
        std::size_t written = 0;
        // With parts of 2048 samples, a request for 8820 takes four parts and 628 samples of a
        // fifth. The other 1420 wait for the next call.
        while (written < samples.size()) {
            if (m_read == m_part.size() && !DecodePart()) break;
            const std::size_t count = std::min(m_part.size() - m_read, samples.size() - written);
            std::copy_n(m_part.begin() + static_cast<std::ptrdiff_t>(m_read), count,
                        samples.begin() + static_cast<std::ptrdiff_t>(written));
            m_read += count;
            written += count;
        }
        return written;
    }
    bool Rewind() override { return false; }

private:
    bool DecodePart() {
        const AVFrame* frame = m_track.Next();
        if (frame == nullptr) return false;
        const int room = swr_get_out_samples(m_converter, frame->nb_samples);
        m_part.resize(std::max(room, 0) * Channels());
        auto* to = reinterpret_cast<std::uint8_t*>(m_part.data());
        const int count =
            swr_convert(m_converter, &to, room, const_cast<const std::uint8_t**>(frame->extended_data),
                        frame->nb_samples);
        m_part.resize(std::max(count, 0) * Channels());
        m_read = 0;
        // A count of 0 is no failure: the part is empty, and `Read` asks for the next frame.
        return count >= 0;
    }

    MovieTrack m_track;
    SwrContext* m_converter = nullptr;
    std::vector<std::int16_t> m_part;  // Decoded samples. The first `m_read` were already returned.
    std::size_t m_read = 0;
};

}  // namespace

std::unique_ptr<SoundReader> OpenMovieSound(const std::string& path) {
    auto sound = std::make_unique<MovieSound>();
    if (!sound->Open(path)) return nullptr;
    return sound;
}

}  // namespace platform
