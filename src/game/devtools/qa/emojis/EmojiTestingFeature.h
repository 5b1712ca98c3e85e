#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds two dialogs about emojis. The menu entry "QA/Emojis" shows many emojis at once, and "QA/All emojis" lists them
// by their ids.
struct EmojiTestingFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens);
};

}  // namespace lumaro
