#include "game/text/Lang.h"

#include "engine/app/PlatformServices.h"
#include "model/sharedlang.h"

namespace lumaro {

namespace {

struct Library {
  Ref<IPrefsStorage> prefs;
  std::string language = Lang::FallbackLanguage;
  // The newest is last. The older ones stay, because callers may still use them with their old database.
  std::vector<std::unique_ptr<LangTranslator>> translators;
  std::unique_ptr<LangParamTranslation> shared;
  CharArray numbers{1024};
};
Static<Library> library;

constexpr const char* kLanguageKey = "Language";

}  // namespace

void Lang::Init(LangConfig& config, Ref<IPrefsStorage> prefs, const std::function<std::string()>& deviceLanguage) {
  library->prefs = std::move(prefs);
  library->translators.push_back(std::make_unique<LangTranslator>(&config));
  library->language = library->prefs->GetString(kLanguageKey, "");
  if (library->language.empty()) library->language = deviceLanguage();
  if (library->language.empty()) library->language = FallbackLanguage;
  library->shared = std::make_unique<LangParamTranslation>(Translator());
  UpdateCulture(library->language);
}

bool Lang::IsReady() { return !library->translators.empty(); }

LangTranslator& Lang::Translator() {
  if (!IsReady()) throw InvalidOperationError("There are no texts yet: Lang::Init comes first");
  return *library->translators.back();
}

const std::string& Lang::Language() { return library->language; }

void Lang::SetLanguage(const std::string& code) {
  library->prefs->SetString(kLanguageKey, code);
  SetLanguageUntilNextInit(code);
}

void Lang::SetLanguageUntilNextInit(const std::string& code) {
  library->language = code;
  UpdateCulture(code);
}

// The formats of the device's region, if the device speaks this language: English has other dates in the United States.
static std::optional<core::Culture> DeviceCulture(const std::string& languageCode) {
  engine::Locale& device = *PlatformServices::Current().locale;
  const std::string region = device.Region();
  if (device.Language() != languageCode || region.empty()) return {};
  return core::Culture::Named(Concat(languageCode, "-", region));
}

void Lang::UpdateCulture(const std::string& languageCode) {
  if (currentCulture->LanguageCode() == languageCode) return;
  if (std::optional<core::Culture> culture = DeviceCulture(languageCode)) {
    *currentCulture = *culture;
    return;
  }
  auto* row = Config().GetLanguageById(languageCode);
  if (!row) return;  // the texts are in the new language, but numbers keep their old format
  if (std::optional<core::Culture> culture = core::Culture::Named(row->defaultCulture)) *currentCulture = *culture;
  else Logger::WarnCh("Lang", "No culture is called", row->defaultCulture, "for the language", languageCode);
}

LangParamTranslation& Lang::TranWithParams(const std::string& id, const Fallback& fallback) {
  return library->shared->Translate(Tran(id, fallback));
}
LangParamTranslation& Lang::TranWithParams(const Translation* row) { return library->shared->Translate(Tran(row)); }
std::unique_ptr<ReusableLangParamTranslation> Lang::ReusableTranWithParams() {
  return std::make_unique<ReusableLangParamTranslation>(Translator());
}

CharArray& Lang::CleanCharArray() {
  library->numbers.Clear();
  return library->numbers;
}

CharArray& Lang::Number(std::int64_t number, int padWithZeros) {
  CharArray& text = CleanCharArray();
  return padWithZeros > 0 ? text.WriteRaw(number, padWithZeros) : text.Write(number);
}
CharArray& Lang::Number(float number, int maxDecimalPlaces, int minDecimalPlaces) {
  return CleanCharArray().Write(number, maxDecimalPlaces, minDecimalPlaces);
}
CharArray& Lang::Percent(float fraction, int maxDecimalPlaces, int minDecimalPlaces) {
  CharArray& text = CleanCharArray();
  CharReplacer::CleanShared()
      .Bind("percent", fraction * 100, maxDecimalPlaces, minDecimalPlaces)
      .WriteReplacedTo(text, Tran("percent", "[percent]%"));
  return text;
}
CharArray& Lang::Ordinal(int number) { return WriteLocOrdinal(CleanCharArray(), number); }
CharArray& Lang::Timespan(TimeSpan span, TimeFormat format) {
  return WriteTimeSpan(CharArray::CleanShared(), span, Translator(), format);
}

std::vector<std::string> Lang::GetLanguageTransifexIds() {
  std::vector<std::string> ids;
  for (auto& language : Config().languages) ids.push_back(language.transifexId);
  return ids;
}

// English looks at the last digit: "21st". Other languages have endings for the numbers 1 to 3 only: French has "1er"
// and "21e".
static bool UsesEnglishOrdinals() {
  if (Lang::Culture().LanguageCode() == Lang::FallbackLanguage) return true;
  const Translation* row = Lang::Config().GetTranslationById("ordinal-4");
  if (row)
    for (const sharedlang::LangStrings& words : row->translations)
      if (words.key == Lang::Language()) return false;
  return true;  // the language has no ordinals of its own, so the player reads the English ones
}

CharArray& WriteLocOrdinal(CharArray& target, int number) {
  const struct {
    const char* id;
    const char* fallback;
  } endings[] = {
      {"ordinal-4", "[num]th"}, {"ordinal-1", "[num]st"}, {"ordinal-2", "[num]nd"}, {"ordinal-3", "[num]rd"}};
  const int lastTwo = number % 100;
  const bool isTeen = lastTwo >= 11 && lastTwo <= 13;
  const int decisive = !isTeen && UsesEnglishOrdinals() ? number % 10 : number;
  auto& ending = endings[decisive >= 1 && decisive <= 3 ? decisive : 0];
  CharReplacer::CleanShared().Bind("num", number).WriteReplacedTo(target, Lang::Tran(ending.id, ending.fallback));
  return target;
}

}  // namespace lumaro
