#include "game/text/LangTranslator.h"

#include <cstdlib>

#include "game/text/Lang.h"
#include "model/sharedlang.h"

namespace lumaro {

namespace {

const std::string* FindKey(const Translation& row, std::string_view language) {
  for (auto& words : row.translations)
    if (words.key == language) return &words.value;
  return nullptr;
}

const std::string* WordsOf(const Translation& row) {  // in the player's language or, if missing, in English
  const std::string* words = FindKey(row, Lang::Language());
  if (!words) words = FindKey(row, Lang::FallbackLanguage);
  return words && !words->empty() ? words : nullptr;
}

void WriteFriendlyTo(CharArray& target, TimeSpan span, const LangTranslator& translator) {
  int day = span.Days(), hour = span.Hours(), minute = span.Minutes(), second = span.Seconds();
  const struct {
    bool applies;
    const char* id;
    const char* fallback;
  } forms[] = {
      {day >= 1 && hour >= 1, "day-hour", "[day]d [hour]h"},
      {day >= 1, "day", "[day]d"},
      {hour >= 1 && minute >= 1, "hour-minute", "[hour]h [minute]m"},
      {hour >= 1, "hour", "[hour]h"},
      {minute >= 1 && second >= 1, "minute-second", "[minute]m [second]s"},
      {minute >= 1, "minute", "[minute]m"},
      {true, "second", "[second]s"}};
  auto* form = forms;
  while (!form->applies) ++form;
  CharReplacer replacer;
  replacer.Bind("day", day).Bind("hour", hour).Bind("minute", minute).Bind("second", second);
  replacer.WriteReplacedTo(target, translator.Translate(form->id, form->fallback));
}

void WriteStopWatchTo(CharArray& target, TimeSpan span) {
  if (span < TimeSpan()) target.Write("-");
  int days = std::abs(span.Days()), hours = std::abs(span.Hours());
  if (days) target.WriteRaw(days).Write(":").WriteRaw(hours, 2).Write(":");
  else if (hours) target.WriteRaw(hours).Write(":");
  target.WriteRaw(std::abs(span.Minutes()), 2).Write(":").WriteRaw(std::abs(span.Seconds()), 2).Write(".");
  target.WriteRaw(std::abs(span.WholeMilliseconds() % 1000), 3);
}

}  // namespace

std::string LangTranslator::Translate(const Translation* row, const Fallback& fallback) const {
  if (const std::string* words = row ? WordsOf(*row) : nullptr) return *words;
  return fallback || !row ? fallback.value_or("") : row->id;
}

std::string LangTranslator::Translate(const std::string& id, const Fallback& fallback) const {
  if (auto* row = config->GetTranslationById(id)) return Translate(row, fallback);
  if (OnMissingKey) OnMissingKey(*config, id, fallback);
  return fallback.value_or("").empty() ? id : *fallback;
}

bool LangTranslator::HasTran(const std::string& id) const {
  auto* row = config->GetTranslationById(id);
  return row && (FindKey(*row, Lang::Language()) || FindKey(*row, Lang::FallbackLanguage));
}

LangParamTranslation& LangParamTranslation::Translate(std::string translated) {
  translation = std::move(translated);
  Clear();
  return *this;
}

void LangParamTranslation::Clear() {
  charArray.Clear();
  replacer.Clear();
}

LangParamTranslation& LangParamTranslation::Bind(std::string_view key, TimeSpan span, TimeFormat format) {
  replacer.Bind(key, CharReplacer::Writer([&translator = translator, span, format](CharArray& target) {
                  WriteTimeSpan(target, span, translator, format);
                }));
  return *this;
}

LangParamTranslation& LangParamTranslation::Bind(std::string_view key, const Translation* row) {
  return Bind(key, translator.Translate(row));
}

CharArray& LangParamTranslation::WriteInto(CharArray& target) const {
  replacer.WriteReplacedTo(target, translation);
  return target;
}

CharArray& ReusableLangParamTranslation::WriteWithTranslationId(const std::string& id) {
  charArray.Clear();
  // Countdowns call this every second, so the memory of the text is reused.
  const Translation* row = translator.Config().GetTranslationById(id);
  if (const std::string* words = row ? WordsOf(*row) : nullptr) translation = *words;
  else translation = translator.Translate(id, "");
  return Write();
}

CharArray& WriteTimeSpan(CharArray& target, TimeSpan span, const LangTranslator& translator, TimeFormat format) {
  switch (format) {
    case TimeFormat::Friendly: WriteFriendlyTo(target, span, translator); return target;
    case TimeFormat::StopWatch: WriteStopWatchTo(target, span); return target;
  }
  throw OutOfRangeError("tf");
}

}  // namespace lumaro
