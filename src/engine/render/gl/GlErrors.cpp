#include "engine/render/gl/GlErrors.h"

#if __has_feature(address_sanitizer)
#include <GLES3/gl32.h>
#include <SDL2/SDL.h>
#include <sanitizer/common_interface_defs.h>

#include <cstdio>
#include <cstdlib>
#endif

namespace engine {

#if __has_feature(address_sanitizer)
static void GL_APIENTRY OnMessage(GLenum source, GLenum type, GLuint id, GLenum severity, GLsizei length,
                                  const GLchar* text, const void* user) {
  // Other sources tell about a shader that does not compile. The game draws and reports that itself.
  if (source != GL_DEBUG_SOURCE_API || type != GL_DEBUG_TYPE_ERROR) return;
  std::fprintf(stderr, "OpenGL: runtime error: %s\n", text);  // ./test prints everything from "runtime error" on
  __sanitizer_print_stack_trace();
  std::abort();
}
#endif

void EndTestsAtGlErrors() {
#if __has_feature(address_sanitizer)
  const auto listen =
      reinterpret_cast<PFNGLDEBUGMESSAGECALLBACKPROC>(SDL_GL_GetProcAddress("glDebugMessageCallbackKHR"));
  if (!listen || !SDL_GL_ExtensionSupported("GL_KHR_debug")) return;
  glEnable(GL_DEBUG_OUTPUT);
  glEnable(GL_DEBUG_OUTPUT_SYNCHRONOUS);  // inside the wrong call
  listen(&OnMessage, nullptr);
#endif
}

}  // namespace engine
