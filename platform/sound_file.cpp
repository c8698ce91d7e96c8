/*
 * Decodes recorded sound with libsndfile into 16-bit samples for one or two channels.
 * `DecodeSound` reads from memory and gathers the whole sound, while `SoundFile` opens a path and
 * decodes only as much as each call asks for. Both use the same reader, which takes floats from
 * the library, drops extra channels and rounds the rest. Until a `SoundFile` has been opened, its
 * rate, channels and samples are all zero in number.
 */
#include "platform/sound_file.h"

#include <sndfile.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstring>

#include "platform/files.h"

namespace platform {
namespace {

// The longest sound that is read at once. Some compressed formats can claim hours in a few bytes.
constexpr std::size_t kMaxSamples = std::size_t{32} << 20;

// Clamps before the conversion, because 1.0 would give 32768, which doesn't fit, and so becomes
// 32767. 0.5 gives 16384.
std::int16_t ToSample(float value) {
    return static_cast<std::int16_t>(std::lrint(std::clamp(value * 32768.0f, -32768.0f, 32767.0f)));
}

// Lets the decoder read from memory.
struct MemorySource {
    std::span<const std::uint8_t> bytes;
    // Stays between 0 and the size, because `Seek` clamps it and `Read` takes no more than is
    // left.
    sf_count_t position = 0;

    static MemorySource& Of(void* self) { return *static_cast<MemorySource*>(self); }
    static sf_count_t Size(void* self) { return static_cast<sf_count_t>(Of(self).bytes.size()); }
    static sf_count_t Tell(void* self) { return Of(self).position; }
    static sf_count_t Seek(sf_count_t offset, int whence, void* self) {
        const sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? Tell(self) : Size(self);
        // A target outside the bytes ends at the nearest edge. With 100 bytes, seeking to 120
        // gives 100, and the next read returns 0.
        Of(self).position = std::clamp<sf_count_t>(from + offset, 0, Size(self));
        return Tell(self);
    }
    static sf_count_t Read(void* to, sf_count_t count, void* self) {
        const sf_count_t size = std::clamp<sf_count_t>(count, 0, Size(self) - Tell(self));
        std::memcpy(to, Of(self).bytes.data() + Tell(self), size);
        Of(self).position += size;
        return size;
    }
};

// Reads a sound. If it has more than two channels, only the first two are used.
class Reader {
public:
    ~Reader() {
        if (m_file != nullptr) sf_close(m_file);
    }

    // `source` must outlive the reader, because the library keeps its address and calls back with
    // it.
    bool OpenMemory(MemorySource& source) {
        // The null stands for the function that writes, which isn't needed for reading.
        SF_VIRTUAL_IO io{MemorySource::Size, MemorySource::Seek, MemorySource::Read, nullptr,
                         MemorySource::Tell};
        m_file = sf_open_virtual(&io, SFM_READ, &m_info, &source);
        return IsUsable();
    }
    bool OpenPath(const char* path) {
        m_file = sf_open(path, SFM_READ, &m_info);
        return IsUsable();
    }

    int Rate() const { return m_info.samplerate; }
    int Channels() const { return std::min(m_info.channels, 2); }
    bool Rewind() { return sf_seek(m_file, 0, SEEK_SET) == 0; }

    // Stops when no whole frame fits any more, so room for 5 samples takes at most 4 of a stereo
    // sound.
    std::size_t Read(std::span<std::int16_t> samples) {
        const auto kept = static_cast<std::size_t>(Channels());
        const auto all = static_cast<std::size_t>(m_info.channels);
        std::size_t written = 0;
        std::array<float, 4096> part;
        while (written + kept <= samples.size()) {
            // Both limits are in frames: the room left in `samples`, and what `part` holds with
            // all channels of the file. With 6 channels, that is 4096 / 6 = 682 frames, of which 2
            // samples each are kept.
            const std::size_t wanted = std::min((samples.size() - written) / kept, part.size() / all);
            const auto frames = sf_readf_float(m_file, part.data(), static_cast<sf_count_t>(wanted));
            if (frames <= 0) break;
            for (std::size_t frame = 0; frame < static_cast<std::size_t>(frames); ++frame) {
                for (std::size_t c = 0; c < kept; ++c) samples[written++] = ToSample(part[frame * all + c]);
            }
        }
        return written;
    }

private:
    // `Read` divides by the number of channels, so a file without any must be refused here.
    bool IsUsable() const { return m_file != nullptr && m_info.channels > 0 && m_info.samplerate > 0; }

    SNDFILE* m_file = nullptr;
    SF_INFO m_info{};
};

}  // namespace

bool DecodeSound(std::span<const std::uint8_t> bytes, SoundData& sound) {
    sound = {};
    MemorySource source{bytes};
    Reader reader;
    if (bytes.empty() || !reader.OpenMemory(source)) return false;
    std::array<std::int16_t, 16384> part;
    // A longer sound is cut off and still counts as decoded. In stereo at 44100 frames per second,
    // the limit is about 380 seconds.
    while (sound.samples.size() < kMaxSamples) {
        const std::size_t count = reader.Read(part);
        if (count == 0) break;
        sound.samples.insert(sound.samples.end(), part.begin(), part.begin() + count);
    }
    if (sound.samples.empty()) return false;
    sound.rate = reader.Rate();
    sound.channels = reader.Channels();
    return true;
}

// Keeps the library's types out of the header. The destructor of `SoundFile` has to come after
// this, because `unique_ptr` can only delete a complete type.
struct SoundFile::Decoder {
    Reader reader;
};

SoundFile::SoundFile() = default;
SoundFile::~SoundFile() = default;

bool SoundFile::Open(std::string_view name) {
    // The old sound is dropped first, so after a failure nothing is open.
    m_decoder.reset();
    const auto path = ResolvePath(name);
    if (!path) return false;
    auto decoder = std::make_unique<Decoder>();
    if (!decoder->reader.OpenPath(path->c_str())) return false;
    m_decoder = std::move(decoder);
    return true;
}

int SoundFile::Rate() const { return m_decoder ? m_decoder->reader.Rate() : 0; }
int SoundFile::Channels() const { return m_decoder ? m_decoder->reader.Channels() : 0; }
std::size_t SoundFile::Read(std::span<std::int16_t> samples) {
    return m_decoder ? m_decoder->reader.Read(samples) : 0;
}
bool SoundFile::Rewind() { return m_decoder && m_decoder->reader.Rewind(); }

}  // namespace platform
