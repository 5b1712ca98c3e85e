#pragma once
#include <memory>

namespace lumaro {

// What stands between the markers of a tag: {"tagType": "link", "data": [{"url": "..."}]}
template <class T>
struct TagRootData {
  std::string tagType;
  std::vector<T> data;
};

// One entry of a tag's data. What it lacks, or has as another kind, reads as empty or 0.
// A record of tag data says how it is read:  static Link From(const TagFields& fields) { return {fields.Text("url")}; }
struct TagFields {
  OrderedMap<std::string, std::string> texts;
  OrderedMap<std::string, double> numbers;  // true is 1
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

  template <class T> std::optional<TagRootData<T>> GetData() const {  // none when it is no JSON object
    if (!parsed) return {};
    TagRootData<T> root{parsed->tagType, {}};
    for (const TagFields& entry : parsed->data) root.data.push_back(T::From(entry));
    return root;
  }

 private:
  std::string tagJson;
  std::optional<TagRootData<TagFields>> parsed;
};

// Splits a text that has tags in it into its runs of words and its tags:  Read [[{"tagType": "link", "data": []}]] now
// A tag ends at the first "]]" and never spans lines. One that cannot be read is invalid; nothing is thrown.
struct TagReader {
  struct SplitOptions {
    bool JustTags = false;
    bool RemoveInvalidTags = false;         // and empty texts
    bool RemoveNewlinesAroundTags = false;  // one on each side
  };
  using Sections = std::vector<std::unique_ptr<TagSplitSection>>;
  static Sections SplitIntoSections(std::string_view input, SplitOptions splitOptions);
};

struct TagReaderExtensions {
  static bool HasMarkers(std::string_view text);
  static std::string RemoveTagMarkersIfNecessary(std::string_view text);
  static std::string AddTagMarkers(std::string_view text);  // around it without its white space
};

}  // namespace lumaro
