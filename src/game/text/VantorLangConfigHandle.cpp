// The functions of config/VantorConfigHandle.h that need Lang. They are here because game/config cannot include
// game/text.
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/config/VantorConfigHandle.h"
#include "game/text/SwayLang.h"
#include "model/sharedlang.h"

namespace lumaro {

std::string detail::CurrentLanguage() { return Lang::Language(); }

std::string VantorLangConfigHandle::PreferredVariant() const { return Lang::Language(); }

void VantorLangConfigHandle::ApplyConfigToLang() { SwayLang::Init(Data(), New<EnginePlayerPrefsStorage>()); }

}  // namespace lumaro
