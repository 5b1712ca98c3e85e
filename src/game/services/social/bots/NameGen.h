#pragma once
#include "model/sharedlang.fwd.h"

namespace lumaro {

// Makes names of two words. The words are translations, numbered from 0 without gaps, and are taken in their first
// language: a name is the same for everybody.
class NameGen final {
 public:
  static constexpr const char* PREFIX_KEY = "namegen-prefix-";
  static constexpr const char* SUFFIX_KEY = "namegen-suffix-";

  explicit NameGen(const sharedlang::LangConfig* langConfig);  // none: there are no words

  int GetMaxPrefix() const { return static_cast<int>(prefixes.size()); }
  int GetMaxSuffix() const { return static_cast<int>(suffixes.size()); }
  std::string GetPrefixString(int index) const;  // empty when there is none
  std::string GetSuffixString(int index) const;
  std::string GetName(int seed, int postfixNumber) const;  // a negative number is left out; without words "Player4711"

 private:
  std::vector<std::string> prefixes, suffixes;
};

}  // namespace lumaro
