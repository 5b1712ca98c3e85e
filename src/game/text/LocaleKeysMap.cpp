#include "game/text/LocaleKeysMap.h"

#include "core/text/Ascii.h"
#include "engine/app/PlatformServices.h"
#include "engine/app/SystemLanguages.h"
#include "game/config/Config.h"
#include "game/text/Lang.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/sharedlang.h"

namespace lumaro {

std::string LocaleKeysMap::GetIso6391Key(std::string_view language) {
  const auto* found = std::ranges::find(kSystemLanguages, language, &SystemLanguage::name);
  return found == std::end(kSystemLanguages) ? "" : std::string(found->code);
}

std::string LocaleKeysMap::ProcessKeyFromIso6391(const std::string& key) {
  if (key != "zh") return key;
  const std::string region = ToLowerAscii(PlatformServices::Current().locale->Region());
  return region == "hk" || region == "cn" ? "zh-" + region : "zh-tw";
}

std::string LocaleKeysMap::GetSystemIso6391Key(const std::string& fallback) {
  const std::string key = ProcessKeyFromIso6391(GetIso6391Key(Application::SystemLanguage()));
  return key.empty() ? fallback : key;
}

std::string LocaleKeysMap::GetLocaleCode(std::string_view locale) {
  if (locale.empty()) return {};
  std::string code(locale.substr(0, locale.find('@')));
  std::erase(code, '"');
  if (code.size() != 2) Logger::InfoCh("Config", Concat("Unknown locale - ", code));
  return code;
}

// Returns an empty text for a language without help centre articles.
static std::string_view SystemLanguageOf(config::ZendeskLanguage language) {
  using enum config::ZendeskLanguage;
  switch (language) {
    case English:
    case French:
    case German:
    case Italian:
    case Japanese:
    case Portuguese:
    case Russian:
    case Spanish: return EnumName(language);
    case SimplifiedChinese: return "ChineseSimplified";
    case TraditionalChinese: return "ChineseTraditional";
    default: return {};
  }
}

std::string LocaleKeysMap::GetZendeskLang() {
  if (const auto& table = Config::GameConfig().ZendeskLanguageTable) {
    for (const auto& row : table->Locales) {
      if (!row.GameLocale() || row.GameLocale()->id != Lang::Language()) continue;
      const std::string_view language = SystemLanguageOf(row.ZendeskLanguage);
      if (!language.empty()) return std::string(language);
    }
  }
  return "English";
}

}  // namespace lumaro
