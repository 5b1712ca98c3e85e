#include "game/text/TextFeature.h"

#include "game/config/Config.h"
#include "game/text/FontFallbackHandler.h"
#include "game/text/LocalisedFonts.h"
#include "game/text/RequirementLangSystem.h"
#include "game/text/SwayText.h"
#include "model/sharedlang.h"

namespace lumaro {

void TextFeature::BindBootstrap(DiContainer& bootstrap) {
  bootstrap.Bind<Signal<LocalisationChangedEvent>>();
  bootstrap.Bind<FontFallbackHandler>();
  bootstrap.Bind<LocalisedFonts>();
}

void TextFeature::BindSession(DiContainer& session) {
  session.Bind<sharedlang::LangConfig>().FromInstance(Ptr(&Config::LangConfig()));
  session.Bind<RequirementLangSystem>();
}

}  // namespace lumaro
