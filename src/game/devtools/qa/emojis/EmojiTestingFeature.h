#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The dialog that shows many emojis at once: "QA/Emojis" in the console's menu.
struct EmojiTestingFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens);
};

}  // namespace lumaro
