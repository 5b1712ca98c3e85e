#include "logic/utilities/VexorLang.h"

#include "core/text/Utf16.h"

namespace lumaro::logic {

VexorLangTranslation& VexorLangTranslation::Bind(std::string_view key, std::string_view value) {
  if (key.empty()) return *this;
  for (std::string_view brackets : {"[]", "{}", "()", "<>"}) {
    std::string placeholder = Concat(brackets.substr(0, 1), key, brackets.substr(1));
    for (std::size_t at = 0; (at = text.find(placeholder, at)) != std::string::npos; at += value.size())
      text.replace(at, placeholder.size(), value);
  }
  return *this;
}

VexorLangTranslation& VexorLangTranslation::Bind(std::string_view key, const sharedlang::Translation* translation) {
  return Bind(key, std::string_view(VexorLang::Tran(translation).GetText()));
}

static const std::string* English(const sharedlang::Translation* translation) {
  if (translation)
    for (const sharedlang::LangStrings& entry : translation->translations)
      if (entry.key == "en") return &entry.value;
  return nullptr;
}

VexorLangTranslation VexorLang::Tran(const sharedlang::Translation* translation) {
  const std::string* text = English(translation);
  return VexorLangTranslation(text ? *text : "");
}

std::string StringExtensions::GetEnglishStringOrAny(const sharedlang::Translation* translation) {
  if (const std::string* text = English(translation)) return *text;
  return translation && !translation->translations.empty() ? translation->translations[0].value : "";
}

int StringExtensions::GetLengthWithoutFormatting(std::string_view text) {
  std::string plain;
  while (!text.empty()) {
    std::size_t tag = text.find('<'), end = text.find('>', tag);
    if (tag == text.npos || end == text.npos) {
      tag = text.size();
      end = text.size() - 1;
    }
    plain += text.substr(0, tag);
    text.remove_prefix(end + 1);
  }
  return int(Utf16Length(plain));
}

}  // namespace lumaro::logic
