#include "game/othergames/TagReader.h"

#include <nlohmann/json.hpp>

namespace lumaro {

static constexpr std::string_view kOpen = "[[", kClose = "]]";

static TagFields FieldsOf(const nlohmann::json& entry) {
  TagFields fields;
  if (!entry.is_object()) return fields;
  for (const auto& [name, value] : entry.items()) {
    if (value.is_string()) fields.texts[name] = value.get<std::string>();
    else if (value.is_number()) fields.numbers[name] = value.get<double>();
    else if (value.is_boolean()) fields.numbers[name] = value.get<bool>();
  }
  return fields;
}

TagSplitSection_Tag::TagSplitSection_Tag(std::string_view text) : tagJson(text) {
  const auto root = nlohmann::json::parse(text, nullptr, /*allow_exceptions=*/false);
  if (!root.is_object()) return;
  parsed = {FieldsOf(root).Text("tagType"), {}};
  if (auto data = root.find("data"); data != root.end() && data->is_array())
    for (const nlohmann::json& entry : *data) parsed->data.push_back(FieldsOf(entry));
}

// Returns the first tag with its markers, or an empty text when there is none.
static std::string_view FirstTag(std::string_view text) {
  while (true) {
    const std::size_t open = text.find(kOpen);
    if (open == text.npos) return {};
    text.remove_prefix(open);
    const std::size_t lineEnd = text.find('\n');
    if (std::size_t close = text.substr(0, lineEnd).find(kClose, kOpen.size()); close != text.npos)
      return text.substr(0, close + kClose.size());
    if (lineEnd == text.npos) return {};
    text.remove_prefix(lineEnd);
  }
}

TagReader::Sections TagReader::SplitIntoSections(std::string_view input, SplitOptions options) {
  Sections sections;
  auto add = [&](std::unique_ptr<TagSplitSection> section) {
    if (section->IsValid() || !options.RemoveInvalidTags) sections.push_back(std::move(section));
  };
  for (std::string_view tag; !(tag = FirstTag(input)).empty();) {
    std::string_view before(input.data(), tag.data());
    input.remove_prefix(before.size() + tag.size());
    if (!before.empty() && !options.JustTags) {
      if (options.RemoveNewlinesAroundTags && before.ends_with('\n')) before.remove_suffix(1);
      add(std::make_unique<TagSplitSection_Text>(before));
    }
    add(std::make_unique<TagSplitSection_Tag>(TagReaderExtensions::RemoveTagMarkersIfNecessary(tag)));
    if (options.RemoveNewlinesAroundTags && input.starts_with('\n')) input.remove_prefix(1);
  }
  if (!input.empty() && !options.JustTags) add(std::make_unique<TagSplitSection_Text>(input));
  return sections;
}

bool TagReaderExtensions::HasMarkers(std::string_view text) {
  return text.starts_with(kOpen) && text.ends_with(kClose);
}

std::string TagReaderExtensions::RemoveTagMarkersIfNecessary(std::string_view text) {
  return std::string(HasMarkers(text) ? text.substr(kOpen.size(), text.size() - kOpen.size() - kClose.size()) : text);
}

std::string TagReaderExtensions::AddTagMarkers(std::string_view text) {
  constexpr std::string_view kSpace = " \t\r\n";
  text.remove_prefix(std::min(text.find_first_not_of(kSpace), text.size()));
  return Concat(kOpen, text.substr(0, text.find_last_not_of(kSpace) + 1), kClose);
}

}  // namespace lumaro
