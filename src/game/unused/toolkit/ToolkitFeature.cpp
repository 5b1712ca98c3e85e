#include "game/unused/toolkit/ToolkitFeature.h"

#include "game/unused/toolkit/BundleLoadingScreen.h"
#include "game/unused/toolkit/MomentumList.h"
#include "game/unused/toolkit/QVUIDialogs.h"
#include "game/unused/toolkit/QVUITransitions.h"
#include "game/unused/toolkit/QVUIWorldTracker.h"

namespace lumaro {

void ToolkitFeature::RegisterTypes() {
  RegisterComponents<QVRootUI, QVUISceneLoadPersisted, QVUITouchPassthrough, QVUIWorldTracker>();
  RegisterComponents<QVUIDialogs, QVBaseDialog, BaseDialog, BundleLoadingScreen>();
  RegisterComponents<QVUITransitions, QVUIDefaultTransition, QVUIAnimationTransition>();
  RegisterComponents<MomentumListElement, MomentumListScrollRect, MomentumListItemElement, MomentumListGapElement>();
}

}  // namespace lumaro
