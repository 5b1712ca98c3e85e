#include "game/frontend/help/HelpFeature.h"

#include "game/frontend/help/HelpPage.h"
#include "game/frontend/help/LinkedPages.h"

namespace lumaro {

void HelpFeature::BindApp(DiContainer& app) { app.Bind<LinkedPages>(); }

void HelpFeature::RegisterTypes() { RegisterComponents<HelpPage>(); }

}  // namespace lumaro
