#pragma once
#include "core/storage/PrefsStorage.h"
#include "core/text/Culture.h"
#include "game/text/LangTranslator.h"

namespace lumaro {

// The texts of the game, found by their ids, and numbers in the format of the player's language.
//   Lang::Tran("play")        Lang::Number(1200)        Lang::TranWithParams("songs-left").Bind("num", 3).Write()
// The next call of the same kind overwrites a returned buffer. Show the text at once, or copy it.
class Lang {
 public:
  static constexpr const char* FallbackLanguage = "en";

  // Call this again whenever there is a new language database. It uses the language that was chosen on this device, or
  // the device's own language.
  static void Init(LangConfig& config, Ref<IPrefsStorage> prefs, const std::function<std::string()>& deviceLanguage);
  static bool IsReady();  // false until Init was called; there are no texts before
  static LangConfig& Config() { return Translator().Config(); }
  static LangTranslator& Translator();

  static const std::string& Language();  // "en"
  // Stored on the device; labels change with the next LocalisationChangedEvent.
  static void SetLanguage(const std::string& code);
  static void SetLanguageUntilNextInit(const std::string& code);  // not stored
  static const core::Culture& Culture() { return *currentCulture; }

  static std::string Tran(const std::string& id, const Fallback& fallback = {}) {
    return Translator().Translate(id, fallback);
  }
  static std::string Tran(const Translation* row) { return Translator().Translate(row); }
  static bool HasTran(const std::string& id) { return Translator().HasTran(id); }
  static LangParamTranslation& TranWithParams(const std::string& id, const Fallback& fallback = {});
  static LangParamTranslation& TranWithParams(const Translation* row);
  static std::unique_ptr<ReusableLangParamTranslation> ReusableTranWithParams();

  static CharArray& CleanCharArray();
  static CharArray& Number(int number, int padWithZeros = 0) { return Number(std::int64_t(number), padWithZeros); }
  static CharArray& Number(std::uint32_t number, int padWithZeros = 0) {
    return Number(std::int64_t(number), padWithZeros);
  }
  static CharArray& Number(std::int64_t number, int padWithZeros = 0);
  static CharArray& Number(float number, int maxDecimalPlaces = 2, int minDecimalPlaces = 0);
  static CharArray& Percent(float fraction, int maxDecimalPlaces = 2, int minDecimalPlaces = 0);
  static CharArray& Ordinal(int number);  // "1st", in the player's language
  static CharArray& Timespan(TimeSpan span, TimeFormat format = TimeFormat::Friendly);
  static std::vector<std::string> GetLanguageTransifexIds();

 private:
  static void UpdateCulture(const std::string& languageCode);
};

CharArray& WriteLocOrdinal(CharArray& target, int number);

}  // namespace lumaro
