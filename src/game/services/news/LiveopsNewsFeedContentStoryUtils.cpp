/*
 * Turns a story with one marked-up text into a content story made of blocks. The text is searched
 * for styled link tags, and each tag that breaks the content is parsed into a button or a video.
 * The text between them becomes text blocks, in the original order. The source story is only read,
 * and the result is a new object.
 */
#include "game/services/news/LiveopsNewsFeedContentStoryUtils.h"

#include "core/text/ParseNumber.h"
#include "core/text/StringUtils.h"
#include "logic/features/FeatureFlags.h"
#include "model/imagestreaming.h"

namespace lumaro {

using StoryUtils = LiveopsNewsFeedContentStoryUtils;

static constexpr std::size_t kNotFound = std::string_view::npos;

static std::string_view Trimmed(std::string_view text) {
  constexpr std::string_view kWhiteSpace = " \t\n\r\f\v";
  const std::size_t first = text.find_first_not_of(kWhiteSpace);
  return first == kNotFound ? "" : text.substr(first, text.find_last_not_of(kWhiteSpace) - first + 1);
}

StoryUtils::TagItemData::TagItemData(std::string_view name, std::string_view contents, std::size_t startIndex,
                                     std::size_t endIndex)
    : tagName(name), tagContents(contents), tagStartIndex(startIndex), tagEndIndex(endIndex) {
  // Other tags keep just their name, contents and position.
  if (IsLink()) Initialise();
}

// Takes contents such as <link="address">label</link> apart from left to right. It stops early if
// the opening or the end of the address is missing. Without the closing tag, the address is kept
// and the label is empty.
void StoryUtils::TagItemData::Initialise() {
  std::string_view rest = tagContents;
  // Returns the text before the token and moves past the token. With a">Go</link> and the token ">
  // it returns a and leaves Go</link>. If the token is missing, nothing moves.
  const auto takeUpTo = [&rest](std::string_view token) -> std::optional<std::string_view> {
    const std::size_t at = rest.find(token);
    if (at == kNotFound) return std::nullopt;
    const std::string_view taken = rest.substr(0, at);
    rest.remove_prefix(at + token.size());
    return taken;
  };
  if (!takeUpTo("<link=\"")) return;
  const std::optional<std::string_view> address = takeUpTo("\">");
  if (!address) return;
  urlLink = *address;
  const std::string_view label = takeUpTo("</link>").value_or("");

  // The button's prefix must be at the very start of the label, while the video's markers are
  // looked for after trimming.
  isButton = label.starts_with(buttonLinkTextPrefix);
  urlText = label.substr(isButton ? buttonLinkTextPrefix.size() : 0);
  std::string_view video = Trimmed(label);
  isVideo = video.starts_with(videoTextPrefix) && video.ends_with(videoTextPostfix);
  if (!isVideo) return;
  video.remove_prefix(videoTextPrefix.size());
  video.remove_suffix(videoTextPostfix.size());
  parameters = ParseParameters(video);
}

// Reads a list such as "width=640,height=360" into names and values. A name without an equals sign
// gets an empty value.
StoryUtils::TagItemData::Parameters StoryUtils::TagItemData::ParseParameters(std::string_view list) {
  Parameters found;
  for (const std::string& entry : SplitBy(',', list)) {
    const std::vector<std::string> parts = SplitBy('=', entry);
    if (!parts.empty()) found[parts[0]] = parts.size() > 1 ? parts[1] : "";
  }
  return found;
}

// Returns 0 if the parameter is missing or is not a whole number.
static int SizeParameter(const StoryUtils::TagItemData::Parameters& parameters, const std::string& name) {
  const std::string* value = parameters.Find(name);
  std::string_view digits = value ? std::string_view(*value) : "";
  if (digits.starts_with('+')) digits.remove_prefix(1);
  return ParseNumber<int>(digits).value_or(0);
}

StoryUtils::Block StoryUtils::TagItemData::CreateNewsFeedStoryContent() const {
  if (urlLink.empty()) return nullptr;
  if (IsButtonLink()) {
    auto button = New<newsfeed::URLButtonStoryContent>();
    button->buttonText = urlText;
    button->url = urlLink;
    return button;
  }
  auto video = New<newsfeed::StreamableVideoNewsFeedStoryContent>();
  video->url = urlLink;
  video->width = SizeParameter(parameters, "width");
  video->height = SizeParameter(parameters, "height");
  // A missing or unreadable size is 0 and thus gives no block, as does a link that is neither
  // button nor video.
  if (!isVideo || video->width < 1 || video->height < 1) return nullptr;
  return video;
}

// Finds the next pair of tags. The stored positions refer to the whole text and include both tags:
// in "ab<s>x</s>" the contents are "x", the start is 2 and the end is 6 + 4 = 10.
std::optional<StoryUtils::TagItemData> StoryUtils::GetTagItemData(
    std::string_view text, std::string_view tagName, std::string_view startTag, std::string_view endTag,
    std::size_t startIndex) {
  const std::size_t start = text.find(startTag, startIndex);
  if (start == kNotFound) return std::nullopt;
  const std::size_t body = start + startTag.size();
  const std::size_t end = text.find(endTag, body);
  if (end == kNotFound) return std::nullopt;
  return TagItemData(tagName, text.substr(body, end - body), start, end + endTag.size());
}

std::vector<StoryUtils::TagItemData> StoryUtils::FindTags(
    std::string_view text, std::string_view tagName, std::string_view startTag, std::string_view endTag) {
  std::vector<TagItemData> tags;
  // With two empty delimiters, each search would succeed where the last one ended, and the loop
  // would never finish.
  if (tagName.empty() || startTag.empty() || endTag.empty()) return tags;
  while (auto tag = GetTagItemData(text, tagName, startTag, endTag, tags.empty() ? 0 : tags.back().tagEndIndex))
    tags.push_back(std::move(*tag));
  return tags;
}

static StoryUtils::Block TextBlock(std::string_view text) {
  auto block = New<newsfeed::TextNewsFeedStoryContent>();
  block->text = text;
  return block;
}

static StoryUtils::Block ImageBlock(const Ptr<imagestreaming::StreamableImage>& image) {
  auto block = New<newsfeed::StreamableImageNewsFeedStoryContent>();
  block->image = image;
  return block;
}

// Removes the line breaks around a button or video, because the block has its own line.
static std::string_view WithoutBlankLastLine(std::string_view text) {
  // Removes one line break at most, with the spaces after it: "Hi\n  " becomes "Hi", but "Hi " is
  // unchanged.
  const std::size_t last = text.find_last_not_of(' ');
  return last != kNotFound && text[last] == '\n' ? text.substr(0, last) : text;
}

static std::size_t PastBlankRestOfLine(std::string_view text, std::size_t cursor) {
  const std::size_t next = text.find_first_not_of(' ', cursor);
  // If other text follows on the line, the cursor stays and the spaces before that text are kept.
  return next != kNotFound && text[next] == '\n' ? next + 1 : cursor;
}

// For "Hi", a button on its own line and "Bye", the result is a text block, a button block and a
// text block, without the line breaks around the button. Empty content gives one empty text block.
std::vector<StoryUtils::Block> StoryUtils::ConvertTextIntoStoryContent(std::string_view content) {
  if (content.empty()) return {TextBlock(content)};
  std::vector<Block> blocks;
  std::size_t cursor = 0;
  for (const TagItemData& tag : FindTags(content, "link", "<style=\"Link\">", "</style>")) {
    // The cursor stays, so this tag remains part of the next text block.
    if (!tag.TagBreaksNewsContent()) continue;
    blocks.push_back(TextBlock(WithoutBlankLastLine(content.substr(cursor, tag.tagStartIndex - cursor))));
    if (const Block block = tag.CreateNewsFeedStoryContent()) blocks.push_back(block);
    // Moves on even if the tag gave no block, so its markup does not appear as text.
    cursor = PastBlankRestOfLine(content, tag.tagEndIndex);
  }
  if (cursor < content.size()) blocks.push_back(TextBlock(content.substr(cursor)));
  return blocks;
}

Ptr<NewsFeedStory> StoryUtils::ConvertNewsfeedStoryToContentStoryIfNecessary(NewsFeedStory* story) const {
  const auto* source = As<newsfeed::MultiImageTextStory>(story);
  // Other stories, and all stories while the flag is off, are returned as they are, not as copies.
  if (!source || !featureFlags->ConvertNewsfeedsToContentStories()) return story;
  auto converted = New<newsfeed::ContentStory>(source->Root());
  // The controller checks the status and dates on the converted story and finds widget stories by
  // id, so these must match the source.
  converted->id = source->id;
  converted->legacyId = source->legacyId;
  converted->startTimeMsecs = source->startTimeMsecs;
  converted->endTimeMsecs = source->endTimeMsecs;
  converted->order = source->order;
  converted->popup = source->popup;
  converted->title = source->title;
  converted->image = source->image;
  converted->requirements = source->requirements;
  converted->status = source->status;
  converted->titleContent.Add(ImageBlock(source->image));
  // Without a second image, the main image appears in both the title and the body.
  converted->bodyContent.Add(ImageBlock(source->secondaryImage ? source->secondaryImage : source->image));
  for (const Block& block : ConvertTextIntoStoryContent(source->content)) converted->bodyContent.Add(block);
  return converted;
}

}  // namespace lumaro
