#pragma once

namespace engine {

enum class BlendMode { Opaque, Alpha, Additive, Premultiplied };

// A shader as it is written: one text for both stages, told apart by VERTEX, and how its picture joins what is there.
//   #ifdef VERTEX
//   out vec2 uv;
//   void main() { uv = aUv0.xy; gl_Position = Seen(Placed(aPosition)); }
//   #else
//   uniform sampler2D _MainTex;
//   uniform vec4 _Color;  // = 1 1 1 1              what it is while nobody sets it; without a remark 0, textures white
//   in vec2 uv;
//   void main() { color = texture(_MainTex, uv) * _Color; }
//   #endif
// Keywords that are on are defined, and PASS is the number of the pass. What it may use without declaring it stands at
// the top of gl/GlProgram.cpp.
struct ShaderSource {
  std::string name;
  std::string text;
  BlendMode blend = BlendMode::Alpha;
  int queue = 3000;
  bool testsDepth = false, writesDepth = false;
  bool bothSides = true;                // false: only triangles that run clockwise on the screen
  std::vector<std::string> keywords{};  // those that change it
  std::vector<std::string> tags{};      // for cameras that draw with one shader in place of all others
  std::vector<BlendMode> passes{};      // how each pass joins what is there; none: there is one pass

  int PassCount() const { return std::max(static_cast<int>(passes.size()), 1); }
  BlendMode BlendOf(int pass) const { return pass < static_cast<int>(passes.size()) ? passes[pass] : blend; }
};

}  // namespace engine
