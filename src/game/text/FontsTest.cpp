#include <gtest/gtest.h>

#include "game/text/FontFallbackHandler.h"

namespace lumaro {

TEST(FontFallbackHandler, TakesTheFirstDeviceFontForEachWantedName) {
  const std::vector<std::string> device = {"/f/Serif.ttf", "/f/NotoThai.ttf", "/f/NotoCJK-Bold.ttc", "/f/NotoCJK.ttc"};
  const auto chosen = [&](std::vector<std::string> wanted) { return FontFallbackHandler::ChooseFiles(wanted, device); };
  EXPECT_EQ(chosen({"NotoCJK", "Klingon", "Thai"}), (std::vector{device[2], device[1]}))
      << "in the order of the wishes";
  EXPECT_TRUE(chosen({"Klingon"}).empty());
}

TEST(FontFallbackHandler, TakesAnyDeviceFontWhenNoWantedOneCanBeRead) {
  const std::vector<std::string> device = {
      "/usr/share/fonts/truetype/dejavu/DejaVuSansMono.ttf", "/f/NotoCJK.ttc", "/f/Serif.ttf"};
  for (const char* wanted : {"NotoCJK", "Klingon"}) {
    const std::vector<Ref<Font>> fonts = FontFallbackHandler::CreateFallbackFonts({wanted}, device);
    ASSERT_EQ(fonts.size(), 1u) << wanted;
    EXPECT_EQ(fonts[0]->Name(), "DejaVuSansMono");
  }
  EXPECT_TRUE(FontFallbackHandler::CreateFallbackFonts({"NotoCJK"}, {}).empty());
}

}  // namespace lumaro
