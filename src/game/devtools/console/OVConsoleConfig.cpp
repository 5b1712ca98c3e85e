#include "game/devtools/console/OVConsoleConfig.h"

#include "engine/assets/Resources.h"
#include "engine/ui/Font.h"

namespace lumaro {

// Used when the resource has no font. The game's own fonts lack the check boxes of the menu.
static constexpr auto kConsoleFontFile = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";

Ref<OVConsoleConfig> OVConsoleConfig::Load() { return Resources::Load<OVConsoleConfig>("OVConsoleConfig"); }

Ref<Font> OVConsoleConfig::GetDefaultFont() {
  const Ref<OVConsoleConfig> config = Load();
  if (!config) return nullptr;
  return config->font ? config->font : Font::FromFile(kConsoleFontFile);
}

Ref<SceneObject> OVConsoleConfig::GetExternalUIPrefab() {
  const Ref<OVConsoleConfig> config = Load();
  return config ? config->consoleUI : nullptr;
}

}  // namespace lumaro
