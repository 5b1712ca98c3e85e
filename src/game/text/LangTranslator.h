#pragma once
#include "core/text/CharReplacer.h"
#include "data/Ptr.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

using sharedlang::LangConfig;
using sharedlang::Translation;
// what to show where a text has no words: the empty text is an answer, too
using Fallback = std::optional<std::string>;

// Finds texts in the player's language, else in English.
class LangTranslator {
 public:
  explicit LangTranslator(Ptr<LangConfig> config) : config(std::move(config)) {}

  // Called for an id that the database lacks.
  using OnMissingKeyDelegate = std::function<void(LangConfig& config, const std::string& id, const Fallback& fallback)>;
  OnMissingKeyDelegate OnMissingKey;

  // An id that the database lacks gives the fallback, or the id where that is empty.
  std::string Translate(const std::string& id, const Fallback& fallback = {}) const;
  // A row without words gives the fallback, or its id where there is none.
  std::string Translate(const Translation* row, const Fallback& fallback = {}) const;
  bool HasTran(const std::string& id) const;  // in the player's language

  LangConfig& Config() const { return *config; }

 private:
  Ptr<LangConfig> config;
};

enum class TimeFormat { Friendly, StopWatch };  // "2d 5h"; "1:02:03.004"

// A text whose bracketed words are filled with values: "[num] songs left".
//   label->SetText(Lang::TranWithParams("songs-left").Bind("num", 3).Write().ToString());
class LangParamTranslation {
 public:
  explicit LangParamTranslation(const LangTranslator& translator) : translator(translator) {}
  LangParamTranslation(const LangParamTranslation&) = delete;

  LangParamTranslation& Translate(std::string translated);  // begins anew with this text
  void Clear();
  const std::string& TranslationId() const { return translation; }

  LangParamTranslation& Bind(std::string_view key, const std::string& text) {
    replacer.Bind(key, text);
    return *this;
  }
  LangParamTranslation& Bind(std::string_view key, const char* text) {
    replacer.Bind(key, text);
    return *this;
  }
  LangParamTranslation& Bind(std::string_view key, int number) {
    replacer.Bind(key, number);
    return *this;
  }
  LangParamTranslation& Bind(std::string_view key, float number, int maxDecimalPlaces = 2, int minDecimalPlaces = 0) {
    replacer.Bind(key, number, maxDecimalPlaces, minDecimalPlaces);
    return *this;
  }
  LangParamTranslation& Bind(std::string_view key, TimeSpan span, TimeFormat format = TimeFormat::Friendly);
  LangParamTranslation& Bind(std::string_view key, const Translation* row);  // none writes nothing

  CharArray& Write() { return WriteInto(charArray); }  // added to what it has written since Translate
  CharArray& WriteInto(CharArray& target) const;

 protected:
  const LangTranslator& translator;
  std::string translation;
  CharArray charArray{256};
  CharReplacer replacer;
};

// One that its owner keeps and fills again and again.
class ReusableLangParamTranslation final : public LangParamTranslation {
 public:
  using LangParamTranslation::LangParamTranslation;
  void ResetForNextUse() { replacer.Clear(); }
  CharArray& WriteWithTranslationId(const std::string& id);
};

CharArray& WriteTimeSpan(CharArray& target, TimeSpan span, const LangTranslator& translator, TimeFormat format);

}  // namespace lumaro
