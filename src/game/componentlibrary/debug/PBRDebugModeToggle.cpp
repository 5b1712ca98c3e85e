#include "game/componentlibrary/debug/PBRDebugModeToggle.h"

#include "engine/input/Fingers.h"
#include "engine/render/Shader.h"
#include "game/graphics/GlobalShaderDefines.h"

namespace lumaro {

void pbr::PBRDebugModeToggle::OnUpdate() {
  constexpr double kLongHold = 2;  // seconds
  const double now = FrameClock::Current().RealtimeSinceStartup();
  if (PrimaryPointer::WentDown()) {  // a quick finger has already left again
    wasDown = true;
    downSince = now;
  }
  if (!wasDown || PrimaryPointer::IsDown()) return;
  wasDown = false;
  if (now - downSince <= kLongHold) return NextView();
  const std::vector<std::string>& on = Shader::Keywords();
  Shader::SetKeyword("_DEBUG", std::ranges::find(on, "_DEBUG") == on.end());
}

void pbr::PBRDebugModeToggle::NextView() {
  ValueSet& globals = Shader::Globals();
  globals.Set(ShaderDebugMode(), (globals.Get<int>(ShaderDebugMode()) + 1) % kDebugModes);
}

}  // namespace lumaro
