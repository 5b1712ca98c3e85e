#include "game/devtools/abtests/ABTestItemsFeature.h"

#include "engine/scene/Component.h"
#include "game/devtools/abtests/ABTestItem.h"
#include "game/devtools/abtests/ABTestItemGroup.h"

namespace lumaro {

void ABTestItemsFeature::RegisterTypes() { RegisterComponents<ABTestItem, ABTestItemGroup>(); }

}  // namespace lumaro
