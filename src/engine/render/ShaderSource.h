#pragma once

namespace engine {

enum class BlendMode { Opaque, Alpha, Additive, Premultiplied };

// The source of a shader: one text for the vertex and the fragment stage, and the way in which its pixels are mixed
// with the picture. VERTEX is defined for the vertex stage.
//   #ifdef VERTEX
//   out vec2 uv;
//   void main() { uv = aUv0.xy; gl_Position = Seen(Placed(aPosition)); }
//   #else
//   uniform sampler2D _MainTex;
// uniform vec4 _Color;  // = 1 1 1 1              the default value; without this comment 0, and for textures white
//   in vec2 uv;
//   void main() { color = texture(_MainTex, uv) * _Color; }
//   #endif
// Each keyword that is switched on is defined, and PASS is the number of the pass. The functions and variables that a
// shader can use without declaring them are at the top of gl/GlProgram.cpp.
struct ShaderSource {
  std::string name;
  std::string text;
  BlendMode blend = BlendMode::Alpha;
  int queue = 3000;
  bool testsDepth = false, writesDepth = false;
  bool bothSides = true;                // false: draws only triangles that run clockwise on the screen
  std::vector<std::string> keywords{};  // the keywords that change this shader
  std::vector<std::string> tags{};      // see IShaderReplacement
  std::vector<BlendMode> passes{};      // how each pass is mixed with the picture; empty: there is one pass

  int PassCount() const { return std::max(static_cast<int>(passes.size()), 1); }
  BlendMode BlendOf(int pass) const { return pass < static_cast<int>(passes.size()) ? passes[pass] : blend; }
};

}  // namespace engine
