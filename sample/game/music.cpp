// Calm pieces of music: chords with a tune over them, as from a music box.
#include <sndfile.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <random>
#include <string>
#include <vector>

#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/tones.h"

namespace {

constexpr int kBeats = 4;  // Per bar.

// Twelve semitones double the frequency: 0 gives 440 Hz, 12 gives 880 and -9 about 261.6.
float GetFrequency(int halfTonesFromA) {
    return 440 * std::pow(2.0f, static_cast<float>(halfTonesFromA) / 12);
}

// Notes are semitones above A. The tune has a note or `kRest` for each half beat.
constexpr int kRest = 99;
// One bar: the three notes of its chord, and two tune entries for each of the kBeats beats.
// Changing kBeats needs another length of `tune`.
struct Bar {
    std::array<int, 3> chord;
    std::array<int, 8> tune;
};
struct Piece {
    const char* file;
    float beat;  // In seconds.
    std::vector<Bar> bars;
};

// clang-format off
const Piece kTitle = {"bgm\\01.mp3", 0.62f, {
    {{-9, -5, -2},  {7, kRest, 10, kRest, 12, kRest, 10, 7}},
    {{-12, -9, -5}, {3, kRest, 7, kRest, 5, 3, kRest, kRest}},
    {{-4, 0, 3},    {0, kRest, 3, kRest, 7, kRest, 8, 7}},
    {{-2, 2, 5},    {5, kRest, kRest, 2, 5, kRest, kRest, kRest}},
    {{-9, -5, -2},  {7, kRest, 10, kRest, 15, kRest, 14, 12}},
    {{-12, -9, -5}, {10, kRest, 7, kRest, 3, 5, 7, kRest}},
    {{-4, 0, 3},    {8, kRest, 7, 5, 3, kRest, 5, kRest}},
    {{-2, 2, 5},    {2, kRest, 5, kRest, 3, kRest, kRest, kRest}},
}};
const Piece kMeadowPiece = {"bgm\\02.mp3", 0.44f, {
    {{-7, -3, 0},   {9, kRest, 5, 7, 9, kRest, 12, kRest}},
    {{-2, 2, 5},    {10, 9, 7, kRest, 5, kRest, kRest, kRest}},
    {{-7, -3, 0},   {9, kRest, 5, 7, 9, kRest, 14, 12}},
    {{-12, -8, -5}, {7, kRest, 9, 10, 7, kRest, kRest, kRest}},
    {{-10, -7, -3}, {5, kRest, 9, kRest, 12, kRest, 9, 12}},
    {{-2, 2, 5},    {14, kRest, 12, 10, 9, kRest, 10, kRest}},
    {{-7, -3, 0},   {12, 9, 5, 9, 7, kRest, 5, 7}},
    {{-12, -8, -5}, {4, kRest, 7, kRest, 0, kRest, kRest, kRest}},
    {{-2, 2, 5},    {10, kRest, 14, kRest, 12, 10, 9, 10}},
    {{-7, -3, 0},   {12, kRest, 9, kRest, 5, kRest, 7, 9}},
    {{-12, -8, -5}, {10, 9, 7, 9, 10, kRest, 4, kRest}},
    {{-7, -3, 0},   {5, kRest, kRest, 0, 5, kRest, kRest, kRest}},
}};
// clang-format on
constexpr int kRounds = 2;

Tones Play(const Piece& piece) {
    const float bar = piece.beat * kBeats;
    // The extra two seconds let the last notes end. In the title, a tune note on the last half
    // beat would start 0.31 seconds before the end of the bar and sound for 1.9, so it would need
    // 1.59 more.
    Tones music(bar * static_cast<float>(piece.bars.size() * kRounds) + 2);
    // The fixed seed gives the same volumes on each run. Rests draw no number, so adding or
    // removing a note changes the volumes of the later ones.
    std::minstd_rand random(7);  // Varies the volume of the notes, as a musician does.
    float start = 0;
    for (int round = 0; round < kRounds; ++round) {
        for (const Bar& notes : piece.bars) {
            // The bass: the chord's first note an octave lower, held for the whole bar.
            music.Add({start, bar, GetFrequency(notes.chord[0] - 12), GetFrequency(notes.chord[0] - 12),
                       0.16f, 1.6f});
            for (int beat = 0; beat < kBeats; ++beat) {
                // The fourth beat returns to the first note of the chord. Each note lasts three
                // beats, so those from the third beat on sound into the next bar.
                const float pitch = GetFrequency(notes.chord[beat % 3]);
                music.Add({start + piece.beat * static_cast<float>(beat), piece.beat * 3, pitch, pitch, 0.09f,
                           0.8f});
            }
            for (std::size_t i = 0; i < notes.tune.size(); ++i) {
                if (notes.tune[i] == kRest) continue;
                // The second round plays the tune an octave higher over the same chords.
                const float pitch = GetFrequency(notes.tune[i] + (round == 0 ? 0 : 12));
                const float volume = 0.10f + 0.03f * static_cast<float>(random() % 100) / 100;
                music.Add(
                    {start + piece.beat / 2 * static_cast<float>(i), 1.9f, pitch, pitch, volume, 0.55f});
            }
            start += bar;
        }
    }
    return music;
}

// The memory to which the encoder writes the file. At the end, the encoder seeks back to the beginning and
// completes the header.
struct Output {
    std::string bytes;
    std::size_t position = 0;

    // libsndfile hands back the pointer given to sf_open_virtual, which is the address of the
    // Output.
    static Output& Of(void* user) { return *static_cast<Output*>(user); }
    static sf_count_t Size(void* user) { return static_cast<sf_count_t>(Of(user).bytes.size()); }
    static sf_count_t Tell(void* user) { return static_cast<sf_count_t>(Of(user).position); }
    static sf_count_t Read(void*, sf_count_t, void*) { return 0; }
    static sf_count_t Seek(sf_count_t offset, int origin, void* user) {
        const sf_count_t from = origin == SEEK_SET ? 0 : origin == SEEK_CUR ? Tell(user) : Size(user);
        Of(user).position = static_cast<std::size_t>(from + offset);
        return Tell(user);
    }
    static sf_count_t Write(const void* from, sf_count_t count, void* user) {
        Output& output = Of(user);
        const std::string_view bytes(static_cast<const char*>(from), count);
        // Bytes inside the existing data are overwritten and the rest is appended: with 1000 bytes
        // and position 0, writing 100 leaves the size at 1000 and the position at 100. Plain
        // appending would leave the old header in place.
        output.bytes.resize(std::max(output.bytes.size(), output.position + bytes.size()));
        output.bytes.replace(output.position, bytes.size(), bytes);
        output.position += bytes.size();
        return count;
    }
};

std::string ToMp3(const Tones& music) {
    // The order is fixed by SF_VIRTUAL_IO: length, seek, read, write, tell.
    SF_VIRTUAL_IO calls{Output::Size, Output::Seek, Output::Read, Output::Write, Output::Tell};
    SF_INFO info{};
    info.samplerate = Tones::kRate;
    info.channels = 1;
    info.format = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III;
    Output output;
    SNDFILE* file = sf_open_virtual(&calls, SFM_WRITE, &info, &output);
    // An encoder that can't be opened, for example in a build of the library without MP3, gives an
    // empty string.
    if (file == nullptr) return {};
    sf_write_float(file, music.Samples().data(), static_cast<sf_count_t>(music.Samples().size()));
    // Closing writes what the encoder still holds and completes the header, so `bytes` is read
    // only after it.
    sf_close(file);
    return output.bytes;
}

}  // namespace

void AddMusic(GameFiles& files) {
    for (const Piece* piece : {&kTitle, &kMeadowPiece}) files.AddUnpacked(piece->file, ToMp3(Play(*piece)));
}
