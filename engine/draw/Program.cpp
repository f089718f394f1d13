/*
 * Compiles a shader from a `Shade` function set between two pieces of fixed text, and hands it its
 * values when something is drawn. The constructor links the program and notes where its uniforms
 * are; those that do not belong to the fixed text go into a list with their types. `SetValues`
 * walks that list and asks the material for each by name. `SetMask` and `SetValues` write to
 * whichever program is current, so `Use` has to come before them.
 */
#include "engine/draw/Program.h"

#include <epoxy/gl.h>

#include <cmath>
#include <stdexcept>

namespace velumen {
namespace {

/// Mesa's software driver has a short way for upright quads if the shader only multiplies, in full precision,
/// and no texture coordinate shares the place of a colour: `centroid` keeps `v_color` by itself.
constexpr std::string_view kVertexSource = R"(
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform vec2 u_margin, u_viewport;
centroid out vec2 v_uv;
out vec4 v_color;
#ifdef MASKED
uniform mat3x2 u_pixel_to_mask;
centroid out vec2 v_mask_uv;
#endif
void main() {
  v_uv = uv;
  v_color = color;
#ifdef MASKED
  v_mask_uv = u_pixel_to_mask * vec3(at, 1.0);
#endif
  gl_Position = vec4((at + u_margin) / u_viewport * 2.0 - 1.0, 0.0, 1.0);
})";

constexpr std::string_view kBeforeShade = R"(
precision highp float;
precision highp sampler2D;
uniform sampler2D _MainTex;
#line 1
)";

constexpr std::string_view kAfterShade = R"(
centroid in vec2 v_uv;
in vec4 v_color;
out vec4 o_color;
#ifdef MASKED
uniform sampler2D u_mask;
centroid in vec2 v_mask_uv;
#endif
void main() {
  o_color = Shade(v_uv) * v_color;
#ifdef MASKED
  o_color *= texture(u_mask, v_mask_uv).a;
#endif
})";

/// Gives the compiler's complaints.
std::string Attach(GLuint program, GLenum kind, const std::string& source) {
  const GLuint shader = glCreateShader(kind);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  char complaints[1024] = "";
  glGetShaderInfoLog(shader, sizeof complaints, nullptr, complaints);
  glAttachShader(program, shader);
  // An attached shader is only marked for deletion here; it goes away with the program.
  glDeleteShader(shader);
  return complaints;
}

}  // namespace

Program::Program(std::string_view shade, bool masked) : id(glCreateProgram()) {
  const std::string head = masked ? "#version 300 es\n#define MASKED\n" : "#version 300 es\n";
  std::string complaints = Attach(id, GL_VERTEX_SHADER, std::string(head).append(kVertexSource));
  complaints += Attach(id, GL_FRAGMENT_SHADER,
                       std::string(head).append(kBeforeShade).append(shade).append(kAfterShade));
  glLinkProgram(id);
  GLint linked = GL_FALSE;
  glGetProgramiv(id, GL_LINK_STATUS, &linked);
  if (!linked) {
    // The destructor does not run when a constructor throws, so the program is deleted by hand.
    glDeleteProgram(id);
    throw std::runtime_error(complaints.empty() ? "it does not link" : complaints);
  }
  glUseProgram(id);
  // Without a mask there is no such uniform: its location is -1 and the driver ignores the call.
  // `_MainTex` needs no such line, as uniforms start at 0, which is `kMainUnit`.
  glUniform1i(glGetUniformLocation(id, "u_mask"), kMaskUnit);
  margin_location = glGetUniformLocation(id, "u_margin");
  viewport_location = glGetUniformLocation(id, "u_viewport");
  mask_location = glGetUniformLocation(id, "u_pixel_to_mask");
  FindUniforms();
}

Program::~Program() { glDeleteProgram(id); }

void Program::FindUniforms() {
  GLint count = 0;
  glGetProgramiv(id, GL_ACTIVE_UNIFORMS, &count);
  for (GLint i = 0; i < count; ++i) {
    char text[128];
    GLint length;
    GLenum type;
    glGetActiveUniform(id, i, sizeof text, nullptr, &length, &type, text);
    const std::string name = text;
    // What remains is for the material to fill. The driver lists only active uniforms, so one that
    // the shader does not use may be absent.
    if (name.starts_with("u_") || name == "_MainTex") continue;
    uniforms.push_back({name, type, glGetUniformLocation(id, text)});
  }
}

void Program::Use(const Rect& viewport) const {
  glUseProgram(id);
  // With a viewport from 10 to 110, a vertex at 60 becomes (60 - 10) / 100 * 2 - 1 = 0, the middle
  // of the target.
  glUniform2f(margin_location, -viewport.min.x, -viewport.min.y);
  glUniform2f(viewport_location, viewport.Width(), viewport.Height());
}

void Program::SetMask(const Matrix& m) const {
  // Three columns of two, as GL reads them without transposing: the mask's u is a * x + c * y +
  // tx.
  const float columns[] = {m.a, m.b, m.c, m.d, m.tx, m.ty};
  glUniformMatrix3x2fv(mask_location, 1, GL_FALSE, columns);
}

void Program::SetValues(const Material& material, const std::function<void(Texture*, int)>& bind) const {
  int unit = kFirstMaterialUnit;
  for (const auto& [name, type, location] : uniforms) {
    if (type == GL_FLOAT) {
      glUniform1f(location, material.Number(name));
    } else if (type == GL_INT || type == GL_BOOL) {
      glUniform1i(location, static_cast<GLint>(std::lround(material.Number(name))));
    } else if (type == GL_FLOAT_VEC4) {
      const Color color = material.ColorOf(name);
      glUniform4f(location, color.r, color.g, color.b, color.a);
    } else if (type == GL_SAMPLER_2D) {
      bind(material.TextureOf(name).get(), unit);
      // Each sampler takes the next unit, from 2 on, whether or not the material has a texture for
      // it.
      glUniform1i(location, unit++);
    }
  }
}

}  // namespace velumen
