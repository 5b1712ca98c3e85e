/*
 * Paints the title picture in one shader pass and finds points on its track. The constructors
 * settle size and lamp in canvas units and the other methods only read them, so one scene can be
 * drawn at several pixel sizes. The track's shape exists twice, in the shader's main and in
 * OnTrack: the factor 0.62 and the powers 1.9 and 2.2 must change in both, or points from OnTrack
 * leave the painted lanes. TrackWidth feeds both.
 */
#include "art/KeyScene.h"

#include "art/Papers.h"
#include "engine/render/BuiltInShaders.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"

namespace lumaro {

namespace {

constexpr const char* kShader = "Lumaro/Key Scene";
constexpr float kLampRadius = 80;
constexpr float kLampHeight = 0.405f;     // as a share of the height
// Letters of 680 and a lamp of 160 units make 840. With the pair centred, the lamp's middle would
// lie 420 - 80 = 340 to the right, so 345 leaves a gap of 10 units.
constexpr float kLampBesideMiddle = 345;  // units; the letters in front of the lamp are about 680 wide

// The lamp lies in the holes of five sheets. The numbers in kSheets say how far the colour of each sheet is from the
// darkest to the brightest paper.
constexpr const char* kPicture = R"(
uniform vec4 _KeySize;       // = 1080 1920 2 0   width and height in units, units per pixel, the track's width
uniform vec4 _KeyLamp;       // = 900 770 88 0.5   x, y and radius; how dark the ground for texts is
uniform vec4 _KeyPapers[6];  // from the darkest

const float kSheets[6] = float[6](0.55, 1.05, 1.6, 2.25, 3.1, 4.3);
const vec3 kCore = vec3(1.0, 0.965, 0.863), kGlow = vec3(1.0, 0.847, 0.529);

vec3 Paper(float tone) {
  int below = clamp(int(tone), 0, 4);
  return mix(_KeyPapers[below].rgb, _KeyPapers[below + 1].rgb, clamp(tone - float(below), 0.0, 1.0));
}
void main() {
  vec2 at = vec2(uv.x, 1.0 - uv.y) * _KeySize.xy, from = at - _KeyLamp.xy;
  float pixel = _KeySize.z, radius = _KeyLamp.z, away = length(from), angle = atan(from.y, from.x);
  vec3 seen = Paper(kSheets[5]);
  for (int i = 4; i >= 0; --i) {
    float k = float(i);
    float hole = radius * 1.24 * pow(1.6, 4.0 - k) * (1.0 + 0.045 * cos(9.0 * angle + 0.6 + k * 0.5));
    float open = hole - away;
    float shade = 0.55 * (1.0 - smoothstep(-26.0, 26.0, open + 12.0 * from.y / max(away, 1.0)));
    vec3 paper = mix(Paper(kSheets[i]), Paper(kSheets[i + 1]), 0.55 * (1.0 - smoothstep(hole * 0.9, hole * 2.4, away)));
    paper = mix(paper, Paper(kSheets[i + 1] + 0.8), 0.8 * (1.0 - smoothstep(1.5, 4.5, abs(open))));
    seen = mix(mix(seen, _KeyPapers[0].rgb * 0.65, shade), paper, 1.0 - smoothstep(-pixel, pixel, open));
  }

  // The track. KeyScene::OnTrack has the same shape.
  float along = clamp((at.y - _KeyLamp.y) / (_KeySize.y - _KeyLamp.y), 0.0, 1.0);
  float halfWidth = mix(radius * 0.62, _KeySize.w / 2.0, pow(along, 1.9));
  float across = abs(at.x - mix(_KeyLamp.x, _KeySize.x / 2.0, 1.0 - pow(1.0 - along, 2.2))) / halfWidth;
  float lit = exp(-3.2 * along), begins = smoothstep(0.0, 0.06, along);
  vec3 lane = mix(_KeyPapers[0].rgb * 0.65, Paper(2.4), 0.75 * lit);
  if (across < 1.0 / 3.0) lane += 0.22 * _KeyPapers[2].rgb * (1.0 - 0.6 * lit);
  seen = mix(seen, lane, 0.93 * begins * (1.0 - smoothstep(1.0 - 3.0 / halfWidth, 1.0 + 1.0 / halfWidth, across)));
  float line = (2.0 + 4.8 * along) / halfWidth;
  float rails = 0.75 * (1.0 - smoothstep(0.0, line, abs(across - 1.0))) + 0.28 * (1.0 - smoothstep(0.0, line, abs(across - 1.0 / 3.0)));
  seen = mix(seen, mix(kCore, kGlow, 0.3), rails * begins * (1.0 - 0.55 * along));

  float beyond = max(away - radius, 0.0);
  vec3 glow = kGlow * 0.9 * clamp(0.55 * exp(-beyond / 130.0) + 0.35 * exp(-beyond / 34.0), 0.0, 1.0);
  seen = 1.0 - (1.0 - seen) * (1.0 - glow);
  vec3 lamp = mix(kCore, kGlow, 0.75 * smoothstep(radius * 0.35, radius * 1.05, away));
  seen = mix(seen, lamp, 1.0 - smoothstep(radius - pixel, radius + pixel, away));
  color = vec4(seen * (1.0 - _KeyLamp.w * smoothstep(0.7, 0.9, at.y / _KeySize.y)), 1.0);
}
#endif
)";

}  // namespace

// Only the lamp's height follows the size. Its right edge is 345 + 80 = 425 units from the middle,
// so a canvas narrower than 850 units cuts it off.
KeyScene::KeyScene(Vec2 size)
    : KeyScene(size, {size.x / 2 + kLampBesideMiddle, size.y * kLampHeight}, kLampRadius, /*isIcon=*/false) {}

// Everything is a share of the side, so the icon looks the same at any size: a side of 100 puts a
// lamp of radius 17 at (60, 34). The braces call the private constructor, which must not become
// explicit.
KeyScene KeyScene::ForIcon(float side) {
  return {{side, side}, {side * 0.6f, side * 0.34f}, side * 0.17f, /*isIcon=*/true};
}

// In a wide window, the track is as wide as on a phone.
float KeyScene::TrackWidth() const { return 0.92f * std::min(size.x, size.y * 9 / 16); }

// On a canvas of 1080 by 1920, the lamp is at x = 885 and the track is 993.6 wide below. Halfway
// down, the half width is 49.6 + 0.268 * 447.2 = 169, while the middle has already moved 78% of
// the way, to x = 615. So the track bends early and widens late.
Vec2 KeyScene::OnTrack(float distance, float across) const {
  const float halfWidth = std::lerp(lampRadius * 0.62f, TrackWidth() / 2, std::pow(distance, 1.9f));
  const float middle = std::lerp(lamp.x, size.x / 2, 1 - std::pow(1 - distance, 2.2f));
  return {middle + across * halfWidth, std::lerp(lamp.y, size.y, distance)};
}

Ref<RenderTexture> KeyScene::Draw(int width, int height) const {
  // The first call registers the shader and later calls find it by its name. The #endif that ends
  // kPicture belongs to a condition opened in kOverPicture, so the two texts must stay joined in
  // this order.
  if (!Shader::Find(kShader))
    Shader::Provide(
        {.name = kShader, .text = std::string(engine::kOverPicture) + kPicture, .blend = BlendMode::Opaque});
  Ref<RenderTexture> picture = RenderTexture::Create(width, height);
  Ref<Material> material = Material::Create(Shader::Find(kShader));
  std::vector<Vec4> papers;
  // The shader reads six papers by index, from the darkest, and blends neighbours, so the order of
  // the sheets matters.
  for (const Color& paper : PapersNamed("reef").sheets) papers.push_back({paper.r, paper.g, paper.b, 1});
  ValueSet& values = material->values;
  values.Set(Property("_KeyPapers"), papers);
  // Units per pixel come from the width alone. Width and height should have the proportions of the
  // size, or the picture is stretched.
  values.Set(Property("_KeySize"), Vec4{size.x, size.y, size.x / static_cast<float>(width), TrackWidth()});
  // The last number darkens the ground for texts: brightness falls from full at 70% of the height
  // to half at 90%. An icon has no texts and keeps its full brightness.
  values.Set(Property("_KeyLamp"), Vec4{lamp.x, lamp.y, lampRadius, isIcon ? 0 : 0.5f});
  Graphics::Copy(picture, picture, material);
  return picture;
}

}  // namespace lumaro
