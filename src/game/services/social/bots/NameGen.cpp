#include "game/services/social/bots/NameGen.h"

#include "core/collections/ListQueries.h"
#include "core/random/QVRandom.h"
#include "model/sharedlang.h"

namespace lumaro {

static std::vector<std::string> WordsOf(const sharedlang::LangConfig* langConfig, const char* key) {
  std::vector<std::string> words;
  while (const sharedlang::Translation* row =
             langConfig ? langConfig->GetTranslationById(Concat(key, words.size())) : nullptr)
    words.push_back(row->translations.empty() ? "" : row->translations[0].value);
  return words;
}

NameGen::NameGen(const sharedlang::LangConfig* langConfig)
    : prefixes(WordsOf(langConfig, PREFIX_KEY)), suffixes(WordsOf(langConfig, SUFFIX_KEY)) {}

std::string NameGen::GetPrefixString(int index) const { return GetSafe(prefixes, index); }
std::string NameGen::GetSuffixString(int index) const { return GetSafe(suffixes, index); }

std::string NameGen::GetName(int seed, int postfixNumber) const {
  QVRandom random(seed);
  const std::string prefix = random.PickOne(prefixes);
  const std::string suffix = random.PickOne(suffixes);
  if (prefix.empty() || suffix.empty()) return Concat("Player", random.Range(0, 9900) + 100);
  return postfixNumber < 0 ? prefix + suffix : Concat(prefix, suffix, postfixNumber);
}

}  // namespace lumaro
