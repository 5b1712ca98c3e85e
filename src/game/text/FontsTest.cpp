#include <gtest/gtest.h>

#include "game/text/FontFallbackHandler.h"

namespace lumaro {

TEST(FontFallbackHandler, TakesTheFirstDeviceFontForEachWantedName) {
  const std::vector<std::string> device = {"/f/Serif.ttf", "/f/NotoThai.ttf", "/f/NotoCJK-Bold.ttc", "/f/NotoCJK.ttc"};
  const auto chosen = [&](std::vector<std::string> wanted) { return FontFallbackHandler::ChooseFiles(wanted, device); };
  EXPECT_EQ(chosen({"NotoCJK", "Klingon", "Thai"}), (std::vector{device[2], device[1]}))
      << "in the order of the wishes";
  EXPECT_EQ(chosen({"Klingon"}), std::vector{device[0]}) << "any font is better than none";
  EXPECT_TRUE(FontFallbackHandler::ChooseFiles({"NotoCJK"}, {}).empty());
}

}  // namespace lumaro
