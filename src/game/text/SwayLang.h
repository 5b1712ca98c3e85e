#pragma once
#include "game/text/Lang.h"

namespace lumaro {

// A text that is being filled with values. SwayLang keeps a pool of these translators and reuses them.
class SwayLangTranslator final {
 public:
  // Seconds after which a translator is reused even if Write was never called.
  static constexpr float TimeBeforeConsideredFree = 2;

  void Setup(const std::string& translationId);
  bool Free() const;
  void ManuallyRelease() { free = true; }
  const std::string& TranslationId() const { return translationId; }

  template <class... A>
  SwayLangTranslator& Bind(std::string_view key, const A&... value) {
    text->Bind(key, value...);
    return *this;
  }
  SwayLangTranslator& Bind(std::string_view key, const Translation* row);  // null binds nothing

  // Returns the translator's own buffer. It is valid until the translator is reused. With `setFree` the translator can
  // be reused from now on.
  CharArray& Write(bool setFree = true);
  std::string ToString() { return Write().ToString(); }

 private:
  bool free = false;
  double activationTime = 0;  // seconds of game time
  std::string translationId;
  std::unique_ptr<ReusableLangParamTranslation> text;
};

// The languages of the game, and texts with values for labels:
//   label->SetText(SwayLang::GetTranslator("songs-left").Bind("num", 3).ToString());
class SwayLang {
 public:
  // Call this when the app starts, and whenever the language database has been replaced.
  static void Init(LangConfig& config, Ref<IPrefsStorage> prefs,
                   std::function<std::string()> overrideDeviceLanguage = {});

  static std::vector<sharedlang::LanguageConfig*> AvailableLanguages() {
    return GetAvailableLanguagesForLangConfig(Lang::Config());
  }
  static std::vector<sharedlang::LanguageConfig*> GetAvailableLanguagesForLangConfig(const LangConfig& langConfig);
  static std::string GetDeviceLanguage();  // "en" when the game lacks the device's language
  static const std::string& FallbackLang();

  static SwayLangTranslator& GetTranslator(const std::string& translationId);
  static SwayLangTranslator& GetTranslator(const Translation* translation);
};

}  // namespace lumaro
