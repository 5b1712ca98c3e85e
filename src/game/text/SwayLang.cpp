#include "game/text/SwayLang.h"

#include "core/text/Ascii.h"
#include "core/text/StringUtils.h"
#include "core/time/FrameClock.h"
#include "engine/app/PlatformServices.h"
#include "game/config/AppConfig.h"
#include "model/sharedlang.h"

namespace lumaro {

namespace {

struct Languages {
  std::string fallback;
  std::vector<std::unique_ptr<SwayLangTranslator>> translatorPool;  // in the order in which they were created
};
Static<Languages> languages;

// This text shows whether a database has English translations.
constexpr const char* kFallbackRow = "accepted";

}  // namespace

void SwayLangTranslator::Setup(const std::string& id) {
  free = false;
  activationTime = FrameClock::Current().Time();
  translationId = id;
  if (text) text->ResetForNextUse();
  else text = Lang::ReusableTranWithParams();
}

bool SwayLangTranslator::Free() const {
  return free || FrameClock::Current().Time() - activationTime > TimeBeforeConsideredFree;
}

SwayLangTranslator& SwayLangTranslator::Bind(std::string_view key, const Translation* row) {
  if (row) text->Bind(key, Lang::Translator().Translate(row, ""));
  return *this;
}

CharArray& SwayLangTranslator::Write(bool setFree) {
  free = setFree;
  return text->WriteWithTranslationId(translationId);
}

void SwayLang::Init(LangConfig& config, Ref<IPrefsStorage> prefs, std::function<std::string()> overrideDeviceLanguage) {
  const auto available = GetAvailableLanguagesForLangConfig(config);
  if (available.empty()) Logger::ErrorCh("Lang", 0, "There are no available languages");
  auto deviceLanguage = [&] { return overrideDeviceLanguage ? overrideDeviceLanguage() : GetDeviceLanguage(); };
  languages->translatorPool.clear();
  Lang::Init(config, std::move(prefs), deviceLanguage);
  // The game may no longer offer the language that the player has chosen. The choice stays stored, because the language
  // can come back.
  const auto isCurrent = [](const auto* language) { return language->id == Lang::Language(); };
  if (!available.empty() && std::ranges::none_of(available, isCurrent))
    Lang::SetLanguageUntilNextInit(deviceLanguage());
  languages->fallback.clear();
  if (auto* accepted = config.GetTranslationById(kFallbackRow)) {
    for (auto& words : accepted->translations) {
      languages->fallback = words.key;
      if (words.key == Lang::FallbackLanguage) break;
    }
  }
}

// Returns the only languages that the build offers. Empty: all enabled languages.
static std::vector<std::string> GetOverriddenAllowedLanguageIds() {
  std::string list = AppConfig::LANGUAGES_ALLOWED_OVERRIDES();
  std::erase(list, ' ');
  std::vector<std::string> ids = SplitByComma(list);
  std::erase(ids, "");
  return ids;
}

std::vector<sharedlang::LanguageConfig*> SwayLang::GetAvailableLanguagesForLangConfig(const LangConfig& langConfig) {
  std::vector<sharedlang::LanguageConfig*> available;
  const std::vector<std::string> allowed = GetOverriddenAllowedLanguageIds();
  for (auto& language : langConfig.languages)
    if (language.enabled && (allowed.empty() || std::ranges::count(allowed, language.id)))
      available.push_back(&language);
  return available;
}

// Devices report "pt-BR". The content can also write "pt_BR".
static std::string Comparable(const std::string& id) {
  std::string comparable = ToLowerAscii(id);
  std::ranges::replace(comparable, '_', '-');
  return comparable;
}

std::string SwayLang::GetDeviceLanguage() {
  const std::vector<sharedlang::LanguageConfig*> available = AvailableLanguages();
  for (const std::string& wanted : PlatformServices::Current().locale->Preferred()) {
    const std::string withRegion = Comparable(wanted), withoutRegion = withRegion.substr(0, withRegion.find('-'));
    for (const std::string& id : {withRegion, withoutRegion})
      for (const sharedlang::LanguageConfig* language : available)
        if (Comparable(language->id) == id) return language->id;
  }
  return Lang::FallbackLanguage;
}

const std::string& SwayLang::FallbackLang() { return languages->fallback; }

SwayLangTranslator& SwayLang::GetTranslator(const std::string& translationId) {
  auto& pool = languages->translatorPool;
  auto found = std::find_if(pool.begin(), pool.end(), [](auto& translator) { return translator->Free(); });
  if (found == pool.end()) found = pool.insert(pool.end(), std::make_unique<SwayLangTranslator>());
  (*found)->Setup(translationId);
  return **found;
}

SwayLangTranslator& SwayLang::GetTranslator(const Translation* translation) {
  return GetTranslator(translation ? translation->id : "");
}

}  // namespace lumaro
