#pragma once
#include "core/prefs/PrefsStorage.h"
#include "core/text/Culture.h"
#include "game/text/LangTranslator.h"

namespace lumaro {

// All that the player reads: texts by their ids, and numbers as the player's language writes them.
//   Lang::Tran("play")        Lang::Number(1200)        Lang::TranWithParams("songs-left").Bind("num", 3).Write()
// The buffers are lent until the next call of the same kind: show them at once, or keep a copy.
class Lang {
 public:
  static constexpr const char* FallbackLanguage = "en";

  // Again whenever there is another language database. The language is the one chosen on this device, else the
  // device's.
  static void Init(LangConfig& config, Ref<IPrefsStorage> prefs, const std::function<std::string()>& deviceLanguage);
  static bool IsReady();  // before that, there are no texts
  static LangConfig& Config() { return Translator().Config(); }
  static LangTranslator& Translator();

  static const std::string& Language();              // "en"
  static void SetLanguage(const std::string& code);  // remembered; labels change with the next LocalisationChangedEvent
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
  static CharArray& Ordinal(int number);  // 1st, in the player's language
  static CharArray& Timespan(TimeSpan span, TimeFormat format = TimeFormat::Friendly);
  static std::vector<std::string> GetLanguageTransifexIds();

 private:
  static void UpdateCulture(const std::string& languageCode);
};

CharArray& WriteLocOrdinal(CharArray& target, int number);

}  // namespace lumaro
