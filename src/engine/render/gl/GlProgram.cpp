/*
 * Builds OpenGL ES programs from the texts of shaders and sends them the values to draw with. Of
 * finds the program for a set of keywords and a pass, or puts the text together and lets WithText
 * compile it or share one with the same text. To draw, Use has to come first, because Place and
 * SetValues send to whichever program is in use. AddValues makes the same choices as SetValues,
 * but puts the values into a fingerprint and sends nothing. Programs belong to one display
 * context, whose number is compared before a program is handed out or deleted.
 */
#include "engine/render/gl/GlProgram.h"

#include <GLES3/gl3.h>

#include "core/time/FrameClock.h"
#include "engine/render/Display.h"
#include "engine/render/Light.h"
#include "engine/render/Material.h"
#include "engine/render/QualitySettings.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/GlTexture.h"

namespace engine {

// A uniform added here must also be named in IsBuiltIn, or the constructor takes it for a
// property. Each lamp needs two entries of uLamps, so its length must stay twice kMostLamps in
// SendSurroundings.
static constexpr const char* kBothStages = R"(
precision highp float;
precision highp int;
uniform float uTime;  // seconds, from 0 to an hour
uniform vec3 uEye;    // where the camera is
uniform vec4 uAmbient[3];      // light from the sky, from the sides and from the ground
uniform vec4 uFog, uFogColor;  // kind (0 none, 1 linear, 2 exponential, 3 its square), density, start, end
uniform vec4 uLamps[8];        // of each its direction (w 0) or place (w 1), then its colour
uniform ivec2 uBudget;         // how many lamps there are, and how much detail the device can afford
)";

// uPlacement has four columns of three rows, so its product with a vec4 is a vec3. Turned passes 0
// as the fourth number, which leaves out the shift; a scaled placement also scales the result.
static constexpr const char* kVertexStage = R"(
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec4 aTangent;
layout(location = 3) in vec4 aColor;
layout(location = 4) in vec4 aUv0;
layout(location = 5) in vec4 aUv1;
layout(location = 6) in vec4 aUv2;
layout(location = 7) in vec4 aUv3;
uniform mat4x3 uPlacement;
uniform mat4 uView;
vec3 Placed(vec3 point) { return uPlacement * vec4(point, 1.0); }
vec3 Turned(vec3 direction) { return uPlacement * vec4(direction, 0.0); }
vec4 Seen(vec3 world) { return uView * vec4(world, 1.0); }
)";

static constexpr const char* kFragmentStage = R"(
layout(location = 0) out vec4 color;
)";

// Replaces a shader that does not compile.
static constexpr const char* kBroken = R"(
#ifdef VERTEX
void main() { gl_Position = Seen(Placed(aPosition)); }
#else
void main() { color = vec4(1.0, 0.42, 0.30, 1.0); }
#endif
)";

namespace {
// Stored in the shader's gpuCopy. These shared pointers keep the programs alive, while
// programsByText only refers to them.
struct Variants final : GpuCopy {
  struct Variant {
    unsigned keywords;  // a bit for each of the shader's keywords
    int pass;
    std::shared_ptr<GlProgram> program;
  };
  int context = 0;
  std::vector<Variant> variants;
};

// Returns 0 on failure, with the driver's message in `problem`. Otherwise the caller owns the
// shader and has to delete it.
unsigned Compile(GLenum stage, const std::string& text, std::string& problem) {
  unsigned shader = glCreateShader(stage);
  // The version must be on the very first line. VERTEX lets one text hold both stages, told apart
  // with #ifdef as in kBroken.
  std::string whole = Concat(
      "#version 300 es\n", stage == GL_VERTEX_SHADER ? "#define VERTEX\n" : "", kBothStages,
      stage == GL_VERTEX_SHADER ? kVertexStage : kFragmentStage, text);
  const char* start = whole.c_str();
  glShaderSource(shader, 1, &start, nullptr);
  glCompileShader(shader);
  int good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (good) return shader;
  char log[1000] = "";
  glGetShaderInfoLog(shader, sizeof log, nullptr, log);
  problem = log;
  glDeleteShader(shader);
  return 0;
}

// Returns 0 if either stage or the linking fails. The fragment stage is not tried after a failed
// vertex stage, so `problem` keeps the first message.
unsigned Link(const std::string& text, std::string& problem) {
  unsigned vertex = Compile(GL_VERTEX_SHADER, text, problem);
  unsigned fragment = vertex ? Compile(GL_FRAGMENT_SHADER, text, problem) : 0;
  unsigned program = 0;
  if (vertex && fragment) {
    program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    glDetachShader(program, vertex);  // otherwise the driver keeps the texts of the shaders
    glDetachShader(program, fragment);
    int good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) {
      char log[1000] = "";
      glGetProgramInfoLog(program, sizeof log, nullptr, log);
      problem = log;
      glDeleteProgram(program);
      program = 0;
    }
  }
  // Also reached when only the vertex stage compiled. After a link the shaders are already
  // detached, so they go at once and not only with the program.
  if (vertex) glDeleteShader(vertex);
  if (fragment) glDeleteShader(fragment);
  return program;
}
}  // namespace

// An entry outlives its program. WithText then finds it expired and fills it again.
static Static<std::unordered_map<std::string, std::weak_ptr<GlProgram>>> programsByText;

GlProgram* GlProgram::Of(Shader& shader, std::span<const std::string> keywords, int pass) {
  Display* display = Display::Current();
  if (!display) return nullptr;
  auto* known = static_cast<Variants*>(shader.gpuCopy.get());
  // Names from an earlier context mean nothing in this one, so the whole list is replaced. The old
  // programs then skip their deletion, because their context number differs.
  if (!known || known->context != display->ContextNumber()) {
    auto made = std::make_unique<Variants>();
    made->context = display->ContextNumber();
    known = made.get();
    shader.gpuCopy = std::move(made);
  }
  const std::vector<std::string>& own = shader.source.keywords;
  // Bit i stands for own[i], and is set if the caller or the global list names that keyword. With
  // own = {A, B, C}, A from the caller and C global, the result is 1 + 4 = 5. Keywords the shader
  // does not declare are ignored, so they create no further variants.
  unsigned on = 0;
  for (std::size_t i = 0; i < own.size(); ++i)
    if (std::ranges::find(keywords, own[i]) != keywords.end() ||
        std::ranges::find(Shader::Keywords(), own[i]) != Shader::Keywords().end())
      on |= 1u << i;
  for (Variants::Variant& each : known->variants)
    if (each.keywords == on && each.pass == pass) return each.program.get();
  // The definitions stand before the shader's own text, so that it can test them. For pass 1 and
  // bits 5 of {A, B, C} they are PASS 1, A and C.
  std::string text = Concat("#define PASS ", pass, "\n");
  for (std::size_t i = 0; i < own.size(); ++i)
    if (on >> i & 1) text += Concat("#define ", own[i], "\n");
  // The pointer leads to the program and not to the list's entry, so it stays valid when the list
  // grows.
  return known->variants.emplace_back(on, pass, WithText(shader, text + shader.source.text)).program.get();
}

// Shaders that differ only in how they blend share a program, because with some drivers each takes 1 MB.
std::shared_ptr<GlProgram> GlProgram::WithText(const Shader& shader, const std::string& text) {
  // For a new text this creates an empty entry, whose lock() gives null.
  std::weak_ptr<GlProgram>& known = (*programsByText)[text];
  std::shared_ptr<GlProgram> program = known.lock();
  // A program of an earlier context can still be alive here, held by another shader whose variants
  // were not replaced yet. Of has already made sure that there is a display.
  if (!program || program->context != Display::Current()->ContextNumber()) {
    program = std::make_shared<GlProgram>(shader, text);
    known = program;
  }
  return program;
}

// True for the uniforms of the text above, which are not properties.
static bool IsBuiltIn(std::string_view name) {
  constexpr std::string_view kNames[] = {
      "uPlacement", "uView", "uTime", "uEye", "uAmbient", "uFog", "uFogColor", "uLamps", "uBudget"};
  return std::ranges::find(kNames, name) != std::end(kNames);
}

GlProgram::GlProgram(const Shader& shader, const std::string& text) : context(Display::Current()->ContextNumber()) {
  std::string problem;
  program = Link(text, problem);
  if (!program) {
    Logger::WarnCh(
        "Render", "Shader", shader.Name(), "cannot be used here, its things are drawn in one colour:", problem);
    // The replacement has no uniforms of its own, so SetValues has nothing to send to it.
    program = Link(kBroken, problem);
  }
  // glUniform1i below acts on the program in use, so this must come before the samplers get their
  // units.
  glUseProgram(program);
  // A uniform that the program does not use has location -1, which the later checks for >= 0 rely
  // on.
  placement = glGetUniformLocation(program, "uPlacement");
  view = glGetUniformLocation(program, "uView");
  time = glGetUniformLocation(program, "uTime");
  // The order must be that of the fields in Surroundings.
  surroundings = {
      glGetUniformLocation(program, "uEye"),   glGetUniformLocation(program, "uAmbient"),
      glGetUniformLocation(program, "uFog"),   glGetUniformLocation(program, "uFogColor"),
      glGetUniformLocation(program, "uLamps"), glGetUniformLocation(program, "uBudget")};
  int count = 0, units = 0;
  glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
  for (int i = 0; i < count; ++i) {
    char name[100];
    int size = 0;
    unsigned type = 0;
    glGetActiveUniform(program, i, sizeof name, nullptr, &size, &type, name);
    std::string_view bare(name);
    // OpenGL reports an array as "name[0]". The part before the bracket is the property's name;
    // without a bracket the whole name remains.
    bare = bare.substr(0, bare.find('['));
    if (IsBuiltIn(bare)) continue;
    // `size` is the number of elements, 1 for anything but an array. A property that the shader
    // does not declare keeps zeros as its default.
    Uniform uniform{Property(bare), glGetUniformLocation(program, name), size, type, -1, {}, {}};
    for (const Shader::Property& declared : shader.Properties())
      if (declared.id == uniform.id) uniform.initially = declared.initially;
    if (type == GL_SAMPLER_2D || type == GL_SAMPLER_3D) {
      // Samplers are numbered from 0 in the order in which they are reported. The program
      // remembers the unit, so this is sent only once.
      uniform.unit = units++;
      glUniform1i(uniform.location, uniform.unit);
    }
    uniforms.push_back(uniform);
  }
}

GlProgram::~GlProgram() {
  // In another context the same number could belong to a different program.
  if (Display* display = Display::Current(); display && display->ContextNumber() == context) glDeleteProgram(program);
}

void GlProgram::Use(const std::array<float, 16>& newView, Vec3 eye, float seconds) {
  glUseProgram(program);
  // The view is already stored column by column, so it is not transposed, unlike the placement.
  if (view >= 0) glUniformMatrix4fv(view, 1, GL_FALSE, newView.data());
  if (time >= 0) glUniform1f(time, seconds);
  if (surroundings.AreUsed()) SendSurroundings(eye);
}

void GlProgram::SendSurroundings(Vec3 eye) {
  const RenderSettings& scene = RenderSettings::Current();
  // The three colours are sent as one run of 12 floats, which needs Color to be just r, g, b and a
  // in this order.
  const Color ambient[] = {scene.ambientSky, scene.ambientEquator, scene.ambientGround};
  const float fogKind = scene.fog ? 1 + static_cast<float>(scene.fogMode) : 0;

  constexpr int kMostLamps = 4;
  // At least one lamp is allowed, even if the quality setting says 0.
  const int most = std::clamp(QualitySettings::Current().pixelLightCount, 1, kMostLamps);
  // Starts with zeros, so entries without a lamp are sent as black and nothing remains from an
  // earlier scene.
  std::array<Vec4, std::size_t{2} * kMostLamps> lamps{};
  int count = 0;
  // Takes the first lamps in the order of the list, without sorting them by distance or
  // brightness.
  for (const Light* light : Light::Active()) {
    if (count == most) break;
    const bool isFar = light->type == LightType::Directional;
    const Vec3 place = isFar ? light->Placement()->Forward() : light->Placement()->Position();
    const Color color = light->color;
    // Lamp 1, for example, fills entries 2 and 3.
    lamps[2 * count] = {place.x, place.y, place.z, isFar ? 0.0f : 1.0f};
    lamps[2 * count + 1] = {color.r * light->intensity, color.g * light->intensity, color.b * light->intensity, 1};
    ++count;
  }
  // No location is checked here, because OpenGL ignores values for location -1.
  glUniform3f(surroundings.eye, eye.x, eye.y, eye.z);
  glUniform4fv(surroundings.ambient, 3, &ambient[0].r);
  glUniform4f(surroundings.fog, fogKind, scene.fogDensity, scene.fogStart, scene.fogEnd);
  glUniform4fv(surroundings.fogColor, 1, &scene.fogColor.r);
  glUniform4fv(surroundings.lamps, 2 * kMostLamps, &lamps[0].x);
  glUniform2i(surroundings.budget, count, Shader::MaximumDetail());
}

void GlProgram::Place(const Matrix& where) {
  // The matrix is stored as three rows of four numbers, while OpenGL wants columns, hence GL_TRUE.
  if (placement >= 0) glUniformMatrix4x3fv(placement, 1, GL_TRUE, &where.m[0][0]);
}

// Null means that the value is set nowhere. A missing block or material is simply passed over.
const ValueSet::Value* GlProgram::Find(PropertyId property, const PropertyBlock* block, const Material* material) {
  const ValueSet::Value* value = block ? block->Find(property) : nullptr;
  if (!value && material) value = material->values.Find(property);
  return value ? value : Shader::Globals().Find(property);
}

static bool IsMainTexture(PropertyId property) {
  static const PropertyId kMainTexture = Property("_MainTex");
  return property == kMainTexture;
}

void GlProgram::SetValues(const PropertyBlock* block, const Material* material, Texture* mainTexture) {
  for (Uniform& uniform : uniforms)
    Send(uniform, Find(uniform.id, block, material), IsMainTexture(uniform.id) ? mainTexture : nullptr);
}

// Has to follow the choices of SetValues and Send. A value that is sent but not added here could
// change without changing the fingerprint.
void GlProgram::AddValues(Fingerprint& to, const PropertyBlock* block, const Material* material,
                          Texture* mainTexture) const {
  to.Add(program);
  // These change with the time, or with a light somewhere else.
  if (time >= 0 || surroundings.AreUsed()) to.Add(FrameClock::Current().FrameCount());
  for (const Uniform& uniform : uniforms) {
    const ValueSet::Value* value = Find(uniform.id, block, material);
    if (uniform.unit >= 0) {
      auto* set = value ? std::get_if<Ref<Texture>>(value) : nullptr;
      Texture* const own = IsMainTexture(uniform.id) ? mainTexture : nullptr;
      GlTexture::AddContent(to, own ? own : set ? set->get() : nullptr);
    } else if (value) {
      // A texture set for a uniform that is not a sampler adds nothing, as Send ignores it too.
      std::visit(
          [&to]<class T>(const T& each) {
            if constexpr (std::is_same_v<T, std::vector<Vec4>>) to.AddAll(each);
            else if constexpr (!std::is_same_v<T, Ref<Texture>>) to.Add(each);
          },
          *value);
    }
  }
}

void GlProgram::Send(Uniform& uniform, const ValueSet::Value* value, Texture* mainTexture) {
  if (uniform.unit >= 0) {
    // A value of another type counts as no texture, and Bind then chooses what to show.
    auto* set = value ? std::get_if<Ref<Texture>>(value) : nullptr;
    GlTexture::Bind(
        uniform.unit,
        mainTexture ? mainTexture
        : set       ? set->get()
                    : nullptr,
        uniform.type == GL_SAMPLER_3D);
    return;
  }
  // Must come before the general cases, because SendNumbers has no branch for this type. A list of
  // any other length is ignored, and the uniform keeps what it had.
  if (uniform.type == GL_FLOAT_MAT4) {  // a list with its four columns
    auto* columns = value ? std::get_if<std::vector<Vec4>>(value) : nullptr;
    if (columns && columns->size() == 4) glUniformMatrix4fv(uniform.location, 1, GL_FALSE, &columns->front().x);
    return;
  }
  // Sends no more than both sides have: for an array of 10 and a list of 4, the first 4 elements
  // change and the others keep their values.
  if (uniform.count > 1) {
    auto* list = value ? std::get_if<std::vector<Vec4>>(value) : nullptr;
    if (list && !list->empty() && uniform.type == GL_FLOAT_VEC4)
      glUniform4fv(uniform.location, std::min(uniform.count, static_cast<int>(list->size())), &list->front().x);
    return;
  }
  if (!value) return SendNumbers(uniform, uniform.initially.data(), 4);
  if (auto* number = std::get_if<float>(value)) return SendNumbers(uniform, number, 1);
  if (auto* vector = std::get_if<Vec4>(value)) return SendNumbers(uniform, &vector->x, 4);
  if (auto* tint = std::get_if<Color>(value)) return SendNumbers(uniform, &tint->r, 4);
  // Goes through float like the other numbers, which is exact up to 16,777,216. SendNumbers turns
  // it back for an int uniform.
  if (auto* whole = std::get_if<int>(value)) {
    float number = static_cast<float>(*whole);
    return SendNumbers(uniform, &number, 1);
  }
  if (auto* matrix = std::get_if<Matrix>(value)) return SendNumbers(uniform, &matrix->m[0][0], 12);
}

// `count` may be at most 16. Missing numbers become 0, so a single 0.5 sent to a vec4 arrives as
// (0.5, 0, 0, 0).
void GlProgram::SendNumbers(Uniform& uniform, const float* values, int count) {
  std::array<float, 16> numbers{};
  std::copy_n(values, count, numbers.begin());
  // OpenGL keeps uniforms with their program, so a value sent earlier still holds after other
  // programs were in use.
  if (uniform.wasSent && numbers == uniform.sent) return;
  uniform.sent = numbers;
  uniform.wasSent = true;
  switch (uniform.type) {
    case GL_FLOAT: return glUniform1f(uniform.location, numbers[0]);
    case GL_INT: return glUniform1i(uniform.location, static_cast<int>(numbers[0]));
    case GL_FLOAT_VEC2: return glUniform2fv(uniform.location, 1, numbers.data());
    case GL_FLOAT_VEC3: return glUniform3fv(uniform.location, 1, numbers.data());
    case GL_FLOAT_VEC4: return glUniform4fv(uniform.location, 1, numbers.data());
    case GL_FLOAT_MAT4x3: return glUniformMatrix4x3fv(uniform.location, 1, GL_TRUE, numbers.data());
  }
}

}  // namespace engine
