#pragma once
#include "core/text/CharReplacer.h"
#include "data/Ptr.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

using sharedlang::LangConfig;
using sharedlang::Translation;
// The text to show when a translation is missing. It may be empty.
using Fallback = std::optional<std::string>;

// Finds texts in the player's language, or in English when that translation is missing.
class LangTranslator {
 public:
  explicit LangTranslator(Ptr<LangConfig> config) : config(std::move(config)) {}

  // Called when the database lacks an id.
  using OnMissingKeyDelegate = std::function<void(LangConfig& config, const std::string& id, const Fallback& fallback)>;
  OnMissingKeyDelegate OnMissingKey;

  // When the database lacks the id, this returns the fallback, or the id if the fallback is empty.
  std::string Translate(const std::string& id, const Fallback& fallback = {}) const;
  // When the row has no translation, this returns the fallback, or the row's id if there is no fallback.
  std::string Translate(const Translation* row, const Fallback& fallback = {}) const;
  bool HasTran(const std::string& id) const;  // true when there is a text in the player's language or in English

  LangConfig& Config() const { return *config; }

 private:
  Ptr<LangConfig> config;
};

enum class TimeFormat { Friendly, StopWatch };  // "2d 5h"; "1:02:03.004"

// A text with placeholders in brackets, such as "[num] songs left". Bind sets their values.
//   label->SetText(Lang::TranWithParams("songs-left").Bind("num", 3).Write().ToString());
class LangParamTranslation {
 public:
  explicit LangParamTranslation(const LangTranslator& translator) : translator(translator) {}
  LangParamTranslation(const LangParamTranslation&) = delete;

  LangParamTranslation& Translate(std::string translated);  // starts again with another text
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
  LangParamTranslation& Bind(std::string_view key, const Translation* row);  // null binds an empty text

  // Appends the text to the buffer, which only Translate and Clear empty.
  CharArray& Write() { return WriteInto(charArray); }
  CharArray& WriteInto(CharArray& target) const;

 protected:
  const LangTranslator& translator;
  std::string translation;
  CharArray charArray{256};
  CharReplacer replacer;
};

// A text that its owner keeps and fills with new values again and again.
class ReusableLangParamTranslation final : public LangParamTranslation {
 public:
  using LangParamTranslation::LangParamTranslation;
  void ResetForNextUse() { replacer.Clear(); }
  CharArray& WriteWithTranslationId(const std::string& id);
};

CharArray& WriteTimeSpan(CharArray& target, TimeSpan span, const LangTranslator& translator, TimeFormat format);

}  // namespace lumaro
