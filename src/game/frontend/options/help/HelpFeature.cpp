/*
 * Makes the linked pages available through the app's container and registers the help page as a
 * component.
 */
#include "game/frontend/options/help/HelpFeature.h"

#include "game/frontend/options/help/HelpPage.h"
#include "game/frontend/options/help/LinkedPages.h"

namespace lumaro {

void HelpFeature::BindApp(DiContainer& app) { app.Bind<LinkedPages>(); }

void HelpFeature::RegisterTypes() { RegisterComponents<HelpPage>(); }

}  // namespace lumaro
