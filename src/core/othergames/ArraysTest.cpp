#include <gtest/gtest.h>

#include "core/othergames/Arrays.h"
#include "core/othergames/ListExtensions.h"

namespace core {
namespace {

TEST(Arrays, AreComparedAsSets) {
  using Ints = std::vector<int>;
  EXPECT_EQ(Arrays::GetUnionArray(Ints{1, 2, 2, 3}, Ints{2, 3, 4}), (Ints{2, 2, 3}));
  EXPECT_TRUE(Arrays::IsIdenticalTo(Ints{1, 1, 2}, Ints{2, 1, 1}));
  EXPECT_FALSE(Arrays::IsIdenticalTo(Ints{1, 2}, Ints{1, 1, 2}));
  EXPECT_FALSE(Arrays::ContainsAllFrom(Ints{1, 2}, Ints{2, 3}));
  EXPECT_TRUE(Arrays::ContainsAnyFrom(Ints{1, 2}, Ints{2, 3}));
  EXPECT_FALSE(Arrays::ContainsAnyFrom(Ints{1, 2}, Ints{}));
}

TEST(ListExtensions, KeepTheOrder) {
  std::vector<int> list = InsertInArray(InsertInArray<int>({1, 2}, 3), 3, 0);
  EXPECT_EQ(list, (std::vector{3, 1, 2, 3}));
  EXPECT_THROW(InsertInArray(list, 9, 5), OutOfRangeError);
  RemoveFromArray(list, 3);
  EXPECT_EQ(list, (std::vector{1, 2, 3})) << "only the first";
  RemoveFromArray(list, {1, 1, 3});
  EXPECT_EQ(list, std::vector{2});
  const auto isEven = [](int i) { return i % 2 == 0; };
  Where({1, 2, 4}, list, isEven);
  Select(std::vector<std::string>{"five"}, list, [](const std::string& text) { return static_cast<int>(text.size()); });
  EXPECT_EQ(list, (std::vector{2, 2, 4, 4}));
  int found = 7;
  EXPECT_TRUE(TryGetItem(list, isEven, found));
  EXPECT_EQ(found, 2);
  EXPECT_FALSE(TryGetItem({1, 3}, isEven, found));
  EXPECT_EQ(found, 0);
}

}  // namespace
}  // namespace core
