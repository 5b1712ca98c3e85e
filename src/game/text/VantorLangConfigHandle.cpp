// The functions of config/VantorConfigHandle.h that need Lang. They are here because game/config cannot include
// game/text.
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/config/VantorConfigHandle.h"
#include "game/text/SwayLang.h"
#include "model/sharedlang.h"

namespace lumaro {

std::string detail::CurrentLanguage() { return Lang::Language(); }

std::string VantorLangConfigHandle::PreferredVariant() const { return Lang::Language(); }

// The texts of an older server, or those that an older version of the app has downloaded, lack those that are new. They
// are taken from the texts that came with the app.
void VantorLangConfigHandle::ApplyConfigToLang() {
  sharedlang::LangConfig& texts = Data();
  std::vector<Ptr<sharedlang::Translation>> missing;
  for (sharedlang::Translation& shipped : BakedConfig().translations)
    if (!texts.GetTranslationById(shipped.id)) missing.emplace_back(&shipped);
  for (const Ptr<sharedlang::Translation>& text : missing) texts.translations.Add(text);
  SwayLang::Init(texts, New<EnginePlayerPrefsStorage>());
}

}  // namespace lumaro
