#pragma once
#include "game/frontend/shop/dialogs/BuyGemsDialog.h"

namespace lumaro {

// Offers gems in the menus, where it has a template of its own.
class BuyGemsFrontendDialog final : public BuyGemsDialog {
 public:
  using Authored = Fields<BuyGemsDialog>;
};

}  // namespace lumaro
