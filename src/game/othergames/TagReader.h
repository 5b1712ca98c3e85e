#pragma once
#include <memory>

namespace lumaro {

// The JSON between the markers of a tag: {"tagType": "link", "data": [{"url": "..."}]}
template <class T>
struct TagRootData {
  std::string tagType;
  std::vector<T> data;
};

// The fields of one entry of a tag's data. A field that is missing or has another type reads as empty or 0.
// A class for tag data has a function that reads these fields:
//   static Link From(const TagFields& fields) { return {fields.Text("url")}; }
struct TagFields {
  OrderedMap<std::string, std::string> texts;
  OrderedMap<std::string, double> numbers;  // true is stored as 1
  std::string Text(const std::string& name) const { return texts.Find(name) ? *texts.Find(name) : ""; }
  double Number(const std::string& name) const { return numbers.Find(name) ? *numbers.Find(name) : 0; }
};

class TagSplitSection {
 public:
  virtual ~TagSplitSection() = default;
  virtual bool IsValid() const = 0;
};

class TagSplitSection_Text final : public TagSplitSection {
 public:
  explicit TagSplitSection_Text(std::string_view text) : text(text) {}
  const std::string& Text() const { return text; }
  bool IsValid() const override { return !text.empty(); }

 private:
  std::string text;
};

class TagSplitSection_Tag final : public TagSplitSection {
 public:
  explicit TagSplitSection_Tag(std::string_view tagJson);
  const std::string& TagJson() const { return tagJson; }
  std::string TagType() const { return parsed ? parsed->tagType : ""; }
  bool IsValid() const override { return !TagType().empty(); }

  template <class T> std::optional<TagRootData<T>> GetData() const {  // nullopt when the tag is not a JSON object
    if (!parsed) return {};
    TagRootData<T> root{parsed->tagType, {}};
    for (const TagFields& entry : parsed->data) root.data.push_back(T::From(entry));
    return root;
  }

 private:
  std::string tagJson;
  std::optional<TagRootData<TagFields>> parsed;
};

// Splits a text into its tags and the texts between them:
//   Read [[{"tagType": "link", "data": []}]] now
// A tag ends at the first "]]" and must be on one line. A tag that cannot be read is invalid, but throws no error.
struct TagReader {
  struct SplitOptions {
    bool JustTags = false;
    bool RemoveInvalidTags = false;         // also removes empty texts
    bool RemoveNewlinesAroundTags = false;  // one newline on each side
  };
  using Sections = std::vector<std::unique_ptr<TagSplitSection>>;
  static Sections SplitIntoSections(std::string_view input, SplitOptions splitOptions);
};

struct TagReaderExtensions {
  static bool HasMarkers(std::string_view text);
  static std::string RemoveTagMarkersIfNecessary(std::string_view text);
  static std::string AddTagMarkers(std::string_view text);  // also removes white space around the text
};

}  // namespace lumaro
