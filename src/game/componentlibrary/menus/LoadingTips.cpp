#include "game/componentlibrary/menus/LoadingTips.h"

#include "game/text/SwayText.h"
#include "game/ui/loading/LoadingScreenExtras.h"

namespace lumaro {

void LoadingTips::OnEnabled() {
  if (LoadingTip) LoadingTip->SetLoc(RandomLoadingTip());
}

}  // namespace lumaro
