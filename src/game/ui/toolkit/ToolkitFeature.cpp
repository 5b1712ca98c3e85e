#include "game/ui/toolkit/ToolkitFeature.h"

#include "game/ui/toolkit/BundleLoadingScreen.h"
#include "game/ui/toolkit/MomentumList.h"
#include "game/ui/toolkit/QVUIDialogs.h"
#include "game/ui/toolkit/QVUITransitions.h"
#include "game/ui/toolkit/QVUIWorldTracker.h"

namespace lumaro {

void ToolkitFeature::RegisterTypes() {
  RegisterComponents<QVRootUI, QVUISceneLoadPersisted, QVUITouchPassthrough, QVUIWorldTracker>();
  RegisterComponents<QVUIDialogs, QVBaseDialog, BaseDialog, BundleLoadingScreen>();
  RegisterComponents<QVUITransitions, QVUIDefaultTransition, QVUIAnimationTransition>();
  RegisterComponents<MomentumListElement, MomentumListScrollRect, MomentumListItemElement, MomentumListGapElement>();
}

}  // namespace lumaro
