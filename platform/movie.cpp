#include "platform/movie.h"

extern "C" {
#include <libswscale/swscale.h>
}

#include <cmath>

#include "platform/clock.h"
#include "platform/files.h"
#include "platform/graphics.h"
#include "platform/movie_sound.h"
#include "platform/movie_track.h"
#include "platform/music_stream.h"

namespace platform {

namespace {

class PlayingMovie final : public Movie {
public:
    ~PlayingMovie() override { sws_freeContext(m_converter); }

    bool Open(const std::string& path, float volume) {
        if (!m_track.Open(path, AVMEDIA_TYPE_VIDEO)) return false;
        m_next = m_track.Next();
        if (m_next == nullptr || m_next->width <= 0 || m_next->height <= 0) return false;
        m_picture = std::make_unique<Texture>(TexelFormat::A8R8G8B8, m_next->width, m_next->height, false);
        m_aspectRatio = m_track.GetPixelAspectRatio(*m_next) * m_next->width / m_next->height;
        if (auto sound = OpenMovieSound(path)) m_sound = MusicStream::Open(std::move(sound), volume, 1);
        m_start = Milliseconds();
        return true;
    }

    bool Step() override {
        // If the machine is too slow for the movie, the frames come late. Decoding stops after a while, so
        // that the player can still end the movie.
        constexpr std::int64_t kLongest = 50000;  // In microseconds.
        const double time = GetPlayPosition();
        const std::int64_t begin = Microseconds();
        bool isNew = false;
        while (m_next != nullptr && m_track.GetStartTime(*m_next) <= time &&
               Microseconds() - begin < kLongest) {
            m_end = m_track.GetStartTime(*m_next) + m_track.GetDuration(*m_next);
            Convert(*m_next);
            isNew = true;
            m_next = m_track.Next();
        }
        if (isNew) m_picture->MarkChanged({0, 0, m_picture->Width(), m_picture->Height()});
        return m_next != nullptr || time < m_end;
    }

    Texture& GetFrameTexture() override { return *m_picture; }

    Rect GetFittedRect(int width, int height) const override {
        const int fullWidth = static_cast<int>(std::lround(height * m_aspectRatio));
        const int fullHeight = static_cast<int>(std::lround(width / m_aspectRatio));
        const Size size{std::min(width, fullWidth), std::min(height, fullHeight)};
        const int left = (width - size.width) / 2, top = (height - size.height) / 2;
        return {left, top, left + size.width, top + size.height};
    }

private:
    // Returns the position in the movie, in milliseconds. If there is sound, the position is that of the
    // sound, so that the frames match it even if the sound is delayed.
    double GetPlayPosition() {
        const std::uint32_t now = Milliseconds();
        if (const auto heard = m_sound ? m_sound->GetPlayPosition() : std::nullopt) m_start = now - *heard;
        return static_cast<std::int32_t>(now - m_start);
    }

    void Convert(const AVFrame& frame) {
        m_converter = sws_getCachedContext(m_converter, frame.width, frame.height,
                                           static_cast<AVPixelFormat>(frame.format), m_picture->Width(),
                                           m_picture->Height(), AV_PIX_FMT_BGR0, SWS_BILINEAR, nullptr,
                                           nullptr, nullptr);
        if (m_converter == nullptr) return;
        std::uint8_t* rows[] = {reinterpret_cast<std::uint8_t*>(m_picture->Row<std::uint32_t>(0))};
        const int pitch[] = {m_picture->Width() * 4};
        sws_scale(m_converter, frame.data, frame.linesize, 0, frame.height, rows, pitch);
    }

    MovieTrack m_track;
    const AVFrame* m_next = nullptr;  // The next frame to be shown. Null at the end of the movie.
    SwsContext* m_converter = nullptr;
    std::unique_ptr<Texture> m_picture;
    double m_aspectRatio = 1;  // Width divided by height.
    double m_end = 0;          // When the shown frame ends, in milliseconds.
    std::uint32_t m_start = 0;
    std::unique_ptr<MusicStream> m_sound;
};

}  // namespace

std::unique_ptr<Movie> Movie::Open(std::string_view name, float volume) {
    const auto path = ResolvePath(name);
    auto movie = std::make_unique<PlayingMovie>();
    if (!path || !movie->Open(*path, volume)) return nullptr;
    return movie;
}

}  // namespace platform
