#include "game/services/language/LanguageFeature.h"

#include "game/services/language/LocalisationSystem.h"

namespace lumaro {

void LanguageFeature::BindApp(DiContainer& app) { app.Bind<LocalisationSystem>(); }

}  // namespace lumaro
