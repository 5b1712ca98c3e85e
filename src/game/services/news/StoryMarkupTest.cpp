#include <gtest/gtest.h>

#include "game/services/news/LiveopsNewsFeedContentStoryUtils.h"

namespace lumaro {

static std::string Span(std::string_view address, std::string_view label) {
  return Concat("<style=\"Link\"><link=\"", address, "\">", label, "</link></style>");
}

static std::string BlocksOf(std::string_view text) {
  std::string blocks;
  for (const auto& block : LiveopsNewsFeedContentStoryUtils::ConvertTextIntoStoryContent(text)) {
    if (auto* words = As<newsfeed::TextNewsFeedStoryContent>(block.get())) blocks += Concat("(", words->text, ")");
    if (auto* button = As<newsfeed::URLButtonStoryContent>(block.get()))
      blocks += Concat("{", button->buttonText, " -> ", button->url, "}");
    if (auto* video = As<newsfeed::StreamableVideoNewsFeedStoryContent>(block.get()))
      blocks += Concat("{", video->url, " ", video->width, "x", video->height, "}");
  }
  return blocks;
}

TEST(StoryMarkup, ButtonsAndVideosCutTheTextIntoBlocks) {
  const std::string button = Span("u", "[button] Go");
  const std::string link = Span("u", "here");
  const std::string unclosed = "<style=\"Link\"><link=\"u\">[button]Go</link>";
  const std::string withoutAddressEnd = "<style=\"Link\"><link=\"u[button]Go</link></style>";
  const struct {
    std::string text, blocks;
  } cases[] = {
      {"", "()"},
      {button, "(){ Go -> u}"},
      {"a\n" + button + "\nb", "(a){ Go -> u}(b)"},
      {"a\n  " + button + "  \n\nb", "(a){ Go -> u}(\nb)"},
      {"a " + button + ".\nb", "(a ){ Go -> u}(.\nb)"},
      {button + "\n" + button, "(){ Go -> u}(){ Go -> u}"},
      {"a" + Span("", "[button]Go") + "b", "(a)(b)"},
      {"see " + link + button, "(see " + link + "){ Go -> u}"},
      {Span("v", "[video?width=640,height=360]"), "(){v 640x360}"},
      {Span("v", " [video?loop,,width=1,width= +64 =9,height=36] "), "(){v 64x36}"},
      {Span("v", "[video?width=640]"), "()"},
      {Span("v", "[video?width=640,height=36x]"), "()"},
      {Span("v", "[video?width=-640,height=360]"), "()"},
      {Span("v", "[video?width=4294967296,height=360]"), "()"},
      {unclosed, "(" + unclosed + ")"},
      {withoutAddressEnd, "(" + withoutAddressEnd + ")"}};
  for (const auto& c : cases) EXPECT_EQ(BlocksOf(c.text), c.blocks) << c.text;
}

}  // namespace lumaro
