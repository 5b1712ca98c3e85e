#include "game/componentlibrary/toolkit/ToolkitFeature.h"

#include "game/componentlibrary/toolkit/BundleLoadingScreen.h"
#include "game/componentlibrary/toolkit/MomentumList.h"
#include "game/componentlibrary/toolkit/QVUIDialogs.h"
#include "game/componentlibrary/toolkit/QVUITransitions.h"
#include "game/componentlibrary/toolkit/QVUIWorldTracker.h"

namespace lumaro {

void ToolkitFeature::RegisterTypes() {
  RegisterComponents<QVRootUI, QVUISceneLoadPersisted, QVUITouchPassthrough, QVUIWorldTracker>();
  RegisterComponents<QVUIDialogs, QVBaseDialog, BaseDialog, BundleLoadingScreen>();
  RegisterComponents<QVUITransitions, QVUIDefaultTransition, QVUIAnimationTransition>();
  RegisterComponents<MomentumListElement, MomentumListScrollRect, MomentumListItemElement, MomentumListGapElement>();
}

}  // namespace lumaro
