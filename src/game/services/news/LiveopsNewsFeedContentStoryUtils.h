#pragma once
#include "game/services/news/NewsFeedStoryExtensions.h"
#include "logic/Systems.h"

namespace lumaro {

// Converts a story with one formatted text into a story of blocks. These two patterns become separate blocks:
//   <style="Link"><link="https://…">[button]Read more</link></style>
//   <style="Link"><link="https://…">[video?width=640,height=360]</link></style>
// All other links, and invalid tags, stay in the text.
class LiveopsNewsFeedContentStoryUtils final : public Object {
 public:
  using Block = Ptr<newsfeed::BaseNewsFeedStoryContent>;

  // A part of a text, from its start token to its end token.
  struct TagItemData {
    static constexpr std::string_view buttonLinkTextPrefix = "[button]";
    static constexpr std::string_view videoTextPrefix = "[video?";
    static constexpr std::string_view videoTextPostfix = "]";
    using Parameters = OrderedMap<std::string, std::string>;

    TagItemData(std::string_view name, std::string_view contents, std::size_t startIndex, std::size_t endIndex);
    static Parameters ParseParameters(std::string_view list);  // if a name occurs twice, the last value counts

    bool IsLink() const { return tagName == "link"; }
    bool IsButtonLink() const { return IsLink() && isButton; }
    bool TagBreaksNewsContent() const { return IsButtonLink() || isVideo; }
    Block CreateNewsFeedStoryContent() const;  // null without an address, or for a video without a size

    std::string tagName;
    std::string tagContents;
    std::size_t tagStartIndex = 0;
    std::size_t tagEndIndex = 0;  // the position after the end token
    std::string urlLink;
    std::string urlText;  // for a button, without its marker
    bool isButton = false;
    bool isVideo = false;
    Parameters parameters;

   private:
    void Initialise();
  };

  // Converts a MultiImageTextStory if the feature flag is on. Otherwise returns the story itself.
  Ptr<NewsFeedStory> ConvertNewsfeedStoryToContentStoryIfNecessary(NewsFeedStory* story) const;

  static std::vector<Block> ConvertTextIntoStoryContent(std::string_view content);
  static std::vector<TagItemData> FindTags(
      std::string_view text, std::string_view tagName, std::string_view startTag, std::string_view endTag);
  static std::optional<TagItemData> GetTagItemData(
      std::string_view text, std::string_view tagName, std::string_view startTag, std::string_view endTag,
      std::size_t startIndex);

 private:
  Inject<logic::FeatureFlags> featureFlags;
};

}  // namespace lumaro
