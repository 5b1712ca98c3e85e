#pragma once
#include "model/sharedlang.fwd.h"

namespace lumaro {

// Creates names of two words. The words are translations, which are numbered from 0 without gaps. Only their first
// language is used, so all players see the same names.
class NameGen final {
 public:
  static constexpr const char* PREFIX_KEY = "namegen-prefix-";
  static constexpr const char* SUFFIX_KEY = "namegen-suffix-";

  explicit NameGen(const sharedlang::LangConfig* langConfig);  // null: there are no words

  int GetMaxPrefix() const { return static_cast<int>(prefixes.size()); }
  int GetMaxSuffix() const { return static_cast<int>(suffixes.size()); }
  std::string GetPrefixString(int index) const;  // empty if there is none
  std::string GetSuffixString(int index) const;
  // A negative postfixNumber is left out; without words, the name is like "Player4711".
  std::string GetName(int seed, int postfixNumber) const;

 private:
  std::vector<std::string> prefixes, suffixes;
};

}  // namespace lumaro
