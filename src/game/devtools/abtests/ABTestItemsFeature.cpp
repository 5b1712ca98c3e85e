/*
 * Binds one ABTestPicker for the app, reachable both by its own type and as IABTestPicker, and
 * registers the components that the screen's templates need to be built.
 */
#include "game/devtools/abtests/ABTestItemsFeature.h"

#include "engine/scene/Component.h"
#include "game/devtools/abtests/ABTestItem.h"
#include "game/devtools/abtests/ABTestItemGroup.h"
#include "game/devtools/abtests/ABTestPicker.h"
#include "game/devtools/abtests/SelectABTestScreen.h"

namespace lumaro {

void ABTestItemsFeature::BindApp(DiContainer& app, bool unattended) {
  app.Bind<ABTestPicker>().FromInstanceInjected(New<ABTestPicker>(unattended)).And<IABTestPicker>();
}

void ABTestItemsFeature::RegisterTypes() { RegisterComponents<ABTestItem, ABTestItemGroup, SelectABTestScreen>(); }

}  // namespace lumaro
