#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The dialogs about emojis: "QA/Emojis" shows many at once, "QA/All emojis" lists them by their ids.
struct EmojiTestingFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens);
};

}  // namespace lumaro
