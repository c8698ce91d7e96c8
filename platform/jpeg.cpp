#include "platform/jpeg.h"

#include <csetjmp>
#include <cstddef>
#include <cstdio>
#include <cstdlib>
// clang-format off
#include <jpeglib.h>  // Needs <cstdio> before it.
#include <jerror.h>
// clang-format on

namespace platform {
namespace {

// On an error, libjpeg ends the program unless the error handler leaves with a jump. No object with a
// destructor may exist between the `setjmp` and the calls that can jump.
struct ErrorHandler {
    jpeg_error_mgr manager;
    std::jmp_buf back;
};

[[noreturn]] void JumpOutOnError(j_common_ptr state) {
    std::longjmp(reinterpret_cast<ErrorHandler*>(state->err)->back, 1);
}

// Treats a truncated file as an error. By itself, libjpeg only warns and fills the missing part with grey.
void FailWhenTruncated(j_common_ptr state, int level) {
    if (level < 0 && state->err->msg_code == JWRN_JPEG_EOF) JumpOutOnError(state);
}

// Ends the decoding of a file with too many scans. A few bytes can make libjpeg decode the whole image again,
// thousands of times.
void FailAfterTooManyScans(j_common_ptr state) {
    constexpr int kMostScans = 100;
    if (reinterpret_cast<j_decompress_ptr>(state)->input_scan_number > kMostScans) JumpOutOnError(state);
}

jpeg_error_mgr* InitErrorHandler(ErrorHandler& errors) {
    jpeg_std_error(&errors.manager);
    errors.manager.error_exit = JumpOutOnError;
    errors.manager.emit_message = FailWhenTruncated;
    return &errors.manager;
}

// Returns whether a file of this size can hold the image. Each block of 8 x 8 pixels takes at least one bit.
// If the header claims more, no memory is allocated for it.
bool IsSizePossible(const jpeg_decompress_struct& state, std::size_t fileSize) {
    const std::uint64_t pixels = std::uint64_t{state.image_width} * state.image_height;
    return pixels <= kMaxPixels && pixels / 64 <= std::uint64_t{fileSize} * 8;
}

bool ReadPicture(jpeg_decompress_struct& state, std::span<const std::uint8_t> bytes, JpegPicture& picture) {
    jpeg_mem_src(&state, bytes.data(), bytes.size());
    jpeg_read_header(&state, TRUE);
    if (!IsSizePossible(state, bytes.size())) return false;
    state.out_color_space = JCS_EXT_BGR;
    jpeg_start_decompress(&state);
    const std::size_t rowSize = std::size_t{state.output_width} * 3;
    picture.pixels.resize(rowSize * state.output_height);
    while (state.output_scanline < state.output_height) {
        JSAMPROW row = picture.pixels.data() + rowSize * state.output_scanline;
        jpeg_read_scanlines(&state, &row, 1);
    }
    jpeg_finish_decompress(&state);
    picture.width = static_cast<int>(state.output_width);
    picture.height = static_cast<int>(state.output_height);
    return true;
}

void WritePicture(jpeg_compress_struct& state, int width, int height, const std::uint8_t* pixels) {
    state.image_width = static_cast<JDIMENSION>(width);
    state.image_height = static_cast<JDIMENSION>(height);
    state.input_components = 3;
    state.in_color_space = JCS_EXT_BGR;
    jpeg_set_defaults(&state);
    jpeg_start_compress(&state, TRUE);
    while (state.next_scanline < state.image_height) {
        JSAMPROW row =
            const_cast<JSAMPROW>(pixels) + std::size_t{state.next_scanline} * state.image_width * 3;
        jpeg_write_scanlines(&state, &row, 1);
    }
    jpeg_finish_compress(&state);
}

}  // namespace

bool DecodeJpeg(std::span<const std::uint8_t> bytes, JpegPicture& picture) {
    picture = {};
    if (bytes.empty()) return false;
    jpeg_decompress_struct state{};
    ErrorHandler errors;
    state.err = InitErrorHandler(errors);
    jpeg_progress_mgr progress{};
    progress.progress_monitor = FailAfterTooManyScans;
    volatile bool done = false;
    if (setjmp(errors.back) == 0) {
        jpeg_create_decompress(&state);
        state.progress = &progress;
        done = ReadPicture(state, bytes, picture);
    }
    jpeg_destroy_decompress(&state);
    if (!done) picture = {};
    return done;
}

bool EncodeJpeg(int width, int height, std::span<const std::uint8_t> pixels,
                std::vector<std::uint8_t>& bytes) {
    bytes.clear();
    if (width <= 0 || height <= 0 ||
        pixels.size() / 3 / static_cast<std::size_t>(width) < static_cast<std::size_t>(height)) {
        return false;
    }
    jpeg_compress_struct state{};
    ErrorHandler errors;
    state.err = InitErrorHandler(errors);
    // libjpeg stores the address and the size of its buffer in these two, also if it leaves with a jump.
    unsigned char* buffer = nullptr;
    unsigned long size = 0;
    volatile bool done = false;
    if (setjmp(errors.back) == 0) {
        jpeg_create_compress(&state);
        jpeg_mem_dest(&state, &buffer, &size);
        WritePicture(state, width, height, pixels.data());
        done = true;
    }
    jpeg_destroy_compress(&state);
    if (done) bytes.assign(buffer, buffer + size);
    std::free(buffer);
    return done;
}

}  // namespace platform
