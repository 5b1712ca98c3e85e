#pragma once
#include <string_view>

namespace engine {

// The languages that a device can report, with their ISO 639-1 codes. If a name has several codes, the usual one comes
// first.
struct SystemLanguage {
  std::string_view code, name;
};
inline constexpr SystemLanguage kSystemLanguages[] = {
    {"af", "Afrikaans"}, {"ar", "Arabic"},        {"be", "Belarusian"},    {"bg", "Bulgarian"}, {"ca", "Catalan"},
    {"cs", "Czech"},     {"da", "Danish"},        {"de", "German"},        {"el", "Greek"},     {"en", "English"},
    {"es", "Spanish"},   {"et", "Estonian"},      {"eu", "Basque"},        {"fi", "Finnish"},   {"fo", "Faroese"},
    {"fr", "French"},    {"he", "Hebrew"},        {"hr", "SerboCroatian"}, {"hu", "Hungarian"}, {"id", "Indonesian"},
    {"is", "Icelandic"}, {"it", "Italian"},       {"ja", "Japanese"},      {"ko", "Korean"},    {"lt", "Lithuanian"},
    {"lv", "Latvian"},   {"no", "Norwegian"},     {"nl", "Dutch"},         {"nn", "Norwegian"}, {"nb", "Norwegian"},
    {"pl", "Polish"},    {"pt", "Portuguese"},    {"ro", "Romanian"},      {"ru", "Russian"},   {"sk", "Slovak"},
    {"sl", "Slovenian"}, {"sr", "SerboCroatian"}, {"sv", "Swedish"},       {"th", "Thai"},      {"tr", "Turkish"},
    {"uk", "Ukrainian"}, {"vi", "Vietnamese"},    {"zh", "Chinese"}};

}  // namespace engine
