// Stands between the engine and OpenGL: the functions that make the software renderer work are found here
// first, and pass the call on.
#include "benchmarks/road/smooth/DriverTime.h"

#include <GLES3/gl3.h>
#include <ctime>
#include <dlfcn.h>

namespace {

// Milliseconds spent in the wrapped calls since the program started. It is a plain double without
// a lock.
double sum = 0;

// Adds the time between its construction and the end of its scope to the sum.
struct Watch {
    ~Watch() { sum += threadMilliseconds() - start; }
    const double start = threadMilliseconds();
};

}  // namespace

// Processor time of the calling thread, so neither waiting nor work in other threads counts. 2 s
// and 500,000 ns give 2000.5.
double threadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// A running total that is not reset here: the cost of a stretch is the difference of two readings.
double driverMilliseconds() {
    return sum;
}

// Defines a function under OpenGL's own name. RTLD_NEXT finds the next definition of that name
// after this one, where a plain lookup could return the wrapper and recurse. The lookup happens
// once, before the watch starts, so it is not counted. Nothing is returned, so only void functions
// fit.
#define TIMED(function, parameters, arguments)                                                         \
    void function parameters {                                                                         \
        static const auto driver = reinterpret_cast<decltype(&function)>(dlsym(RTLD_NEXT, #function)); \
        const Watch watch;                                                                             \
        driver arguments;                                                                              \
    }

TIMED(glDrawElements, (GLenum mode, GLsizei count, GLenum type, const void* indices),
      (mode, count, type, indices))
TIMED(glFinish, (), ())
TIMED(glClear, (GLbitfield mask), (mask))
TIMED(glBindFramebuffer, (GLenum target, GLuint frame), (target, frame))
TIMED(glBlitFramebuffer,
      (GLint x, GLint y, GLint right, GLint top, GLint toX, GLint toY, GLint toRight, GLint toTop,
       GLbitfield mask, GLenum filter),
      (x, y, right, top, toX, toY, toRight, toTop, mask, filter))
TIMED(glRenderbufferStorageMultisample,
      (GLenum target, GLsizei samples, GLenum format, GLsizei width, GLsizei height),
      (target, samples, format, width, height))
TIMED(glGenerateMipmap, (GLenum target), (target))
TIMED(glDeleteTextures, (GLsizei count, const GLuint* textures), (count, textures))
TIMED(glBufferData, (GLenum target, GLsizeiptr size, const void* data, GLenum usage),
      (target, size, data, usage))
TIMED(glUseProgram, (GLuint program), (program))
TIMED(glCompileShader, (GLuint shader), (shader))
TIMED(glLinkProgram, (GLuint program), (program))

// It fills the memory of a new texture; a graphics card's driver only notes the size.
void glTexImage2D(GLenum target, GLint level, GLint format, GLsizei width, GLsizei height, GLint border,
                  GLenum given, GLenum type, const void* pixels) {
    static const auto driver = reinterpret_cast<decltype(&glTexImage2D)>(dlsym(RTLD_NEXT, "glTexImage2D"));
    const double before = sum;
    {
        // The inner block ends the watch before the sum is put back; otherwise its time would be
        // added afterwards.
        const Watch watch;
        driver(target, level, format, width, height, border, given, type, pixels);
    }
    // A call that brings pixels leaves the sum as it was; only one without them counts.
    if (pixels) sum = before;
}
