#include <gtest/gtest.h>

#include "core/othergames/Arrays.h"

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

}  // namespace
}  // namespace core
