/*
 * Looks for a current context, first SDL's and then EGL's, and otherwise makes one that needs no
 * window.
 */
#include "engine/draw/GlContext.h"

#include <SDL_video.h>
#include <epoxy/egl.h>

#include <stdexcept>

namespace velumen {

void RequireGlContext() {
  if (SDL_GL_GetCurrentContext()) return;
  // Must come before the first EGL call, because epoxy ends the process when it can't find the
  // library.
  if (!epoxy_has_egl()) throw std::runtime_error("nothing can be drawn: there is no EGL");
  if (eglGetCurrentContext() != EGL_NO_CONTEXT) return;

  const EGLDisplay display = epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless")
                                 ? eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, nullptr, nullptr)
                                 : eglGetDisplay(EGL_DEFAULT_DISPLAY);
  const EGLint wishes[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
  // eglCreateContext makes a context for whichever API is bound, so OpenGL ES is bound first.
  // Without a surface no config is needed either.
  const bool ready = eglInitialize(display, nullptr, nullptr) && eglBindAPI(EGL_OPENGL_ES_API);
  const EGLContext context =
      ready ? eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, wishes) : EGL_NO_CONTEXT;
  if (context == EGL_NO_CONTEXT || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context)) {
    throw std::runtime_error("nothing can be drawn: there is no OpenGL ES 3");
  }
}

}  // namespace velumen
