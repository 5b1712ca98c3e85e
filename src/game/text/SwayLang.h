#pragma once
#include "game/text/Lang.h"

namespace lumaro {

// A text on its way to the screen, filled with values. SwayLang hands them out and takes them back.
class SwayLangTranslator final {
 public:
  static constexpr float TimeBeforeConsideredFree = 2;  // seconds, for those that nobody gives back

  void Setup(const std::string& translationId);
  bool Free() const;
  void ManuallyRelease() { free = true; }
  const std::string& TranslationId() const { return translationId; }

  template <class... A>
  SwayLangTranslator& Bind(std::string_view key, const A&... value) {
    text->Bind(key, value...);
    return *this;
  }
  SwayLangTranslator& Bind(std::string_view key, const Translation* row);  // none binds nothing

  // The translator's own buffer, good until it is handed out again. It is given back unless it shall stay reserved.
  CharArray& Write(bool setFree = true);
  std::string ToString() { return Write().ToString(); }

 private:
  bool free = false;
  double activationTime = 0;  // seconds of the game
  std::string translationId;
  std::unique_ptr<ReusableLangParamTranslation> text;
};

// The game's languages, and texts with values for every label:
//   label->SetText(SwayLang::GetTranslator("songs-left").Bind("num", 3).ToString());
class SwayLang {
 public:
  // Starts the text library, at app start and whenever the language database has been replaced.
  static void Init(LangConfig& config, Ref<IPrefsStorage> prefs,
                   std::function<std::string()> overrideDeviceLanguage = {});

  static std::vector<sharedlang::LanguageConfig*> AvailableLanguages() {
    return GetAvailableLanguagesForLangConfig(Lang::Config());
  }
  static std::vector<sharedlang::LanguageConfig*> GetAvailableLanguagesForLangConfig(const LangConfig& langConfig);
  static std::string GetDeviceLanguage();  // "en" where the game does not speak the device's language
  static const std::string& FallbackLang();

  static SwayLangTranslator& GetTranslator(const std::string& translationId);
  static SwayLangTranslator& GetTranslator(const Translation* translation);
};

}  // namespace lumaro
