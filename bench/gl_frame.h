// Records the OpenGL calls of a frame, so that a benchmark can repeat them without the code that made them.
#pragma once

#include <epoxy/gl.h>

#include <cstring>
#include <functional>
#include <vector>

#include "core/vector.h"

struct GlFrame {
    void Play() const {
        for (const auto& call : calls) call();
    }
    std::vector<std::function<void()>> calls;
    // The vertices of all meshes that the frame draws from buffers on the graphics card.
    std::vector<Vec3> vertices;
};

namespace gl_frame {

inline GlFrame* g_frame = nullptr;  // The frame that is being recorded.

// Returns a function that repeats the call. If an argument points to data, the function keeps a copy, because
// the caller may free the data before the call is repeated.
template <typename... Args>
std::function<void()> MakeRepeatable(void (*call)(Args...), Args... args) {
    return [=] { call(args...); };
}
inline std::function<void()> MakeRepeatable(PFNGLUNIFORMMATRIX4FVPROC call, GLint place, GLsizei count,
                                            GLboolean isTurned, const GLfloat* numbers) {
    return
        [=, kept = std::vector(numbers, numbers + 16 * count)] { call(place, count, isTurned, kept.data()); };
}
inline std::function<void()> MakeRepeatable(PFNGLBUFFERDATAPROC call, GLenum target, GLsizeiptr size,
                                            const void* data, GLenum usage) {
    const auto* bytes = static_cast<const char*>(data);
    if (bytes == nullptr) return [=] { call(target, size, nullptr, usage); };
    return [=, kept = std::vector(bytes, bytes + size)] { call(target, size, kept.data(), usage); };
}
inline std::function<void()> MakeRepeatable(PFNGLMULTIDRAWARRAYSPROC call, GLenum mode, const GLint* first,
                                            const GLsizei* count, GLsizei draws) {
    GLint buffer = 0, step = 0;
    glGetVertexAttribiv(0, GL_VERTEX_ATTRIB_ARRAY_BUFFER_BINDING, &buffer);
    glGetVertexAttribiv(0, GL_VERTEX_ATTRIB_ARRAY_STRIDE, &step);
    glBindBuffer(GL_COPY_READ_BUFFER, static_cast<GLuint>(buffer));
    for (GLsizei i = 0; i < draws; ++i) {
        std::vector<char> bytes(static_cast<std::size_t>(count[i]) * step);
        glGetBufferSubData(GL_COPY_READ_BUFFER, GLintptr{first[i]} * step,
                           static_cast<GLsizeiptr>(bytes.size()), bytes.data());
        for (std::size_t at = 0; at < bytes.size(); at += step)
            std::memcpy(&g_frame->vertices.emplace_back(), &bytes[at], sizeof(Vec3));
    }
    return [=, firsts = std::vector(first, first + draws), counts = std::vector(count, count + draws)] {
        call(mode, firsts.data(), counts.data(), draws);
    };
}

// Records the calls of one OpenGL function for as long as this object exists.
template <auto Entry>
class CallRecorder;
template <typename... Args, void (**Entry)(Args...)>
class CallRecorder<Entry> {
public:
    CallRecorder() {
        s_call = *Entry;
        *Entry = [](Args... args) {
            s_call(args...);
            g_frame->calls.push_back(MakeRepeatable(s_call, args...));
        };
    }
    ~CallRecorder() { *Entry = s_call; }

private:
    static inline void (*s_call)(Args...) = nullptr;
};

template <auto... Entries>
struct CallRecorders : CallRecorder<Entries>... {};

}  // namespace gl_frame

// Records the OpenGL calls that `draw` makes. The same frame must have been drawn before, so that everything
// it needs is on the device already.
template <typename Draw>
GlFrame RecordGlFrame(const Draw& draw) {
    GlFrame frame;
    gl_frame::g_frame = &frame;
    const gl_frame::CallRecorders<&epoxy_glActiveTexture, &epoxy_glBindTexture, &epoxy_glBindSampler,
                                  &epoxy_glUseProgram, &epoxy_glUniform1f, &epoxy_glUniform2f,
                                  &epoxy_glUniform3f, &epoxy_glUniformMatrix4fv, &epoxy_glEnable,
                                  &epoxy_glDisable, &epoxy_glBlendFunc, &epoxy_glDepthMask,
                                  &epoxy_glBindVertexArray, &epoxy_glBufferData, &epoxy_glMultiDrawArrays,
                                  &epoxy_glDrawElements, &epoxy_glClearColor, &epoxy_glClear>
        noted;
    draw();
    return frame;
}
