#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The list of the player's songs, its filters, and the wishlist.
struct SongCollectionFeature {
  static void BindFrontend(DiContainer& frontend);
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens);
};

}  // namespace lumaro
