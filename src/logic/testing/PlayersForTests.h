#pragma once
#include <gtest/gtest.h>

#include <random>

namespace lumaro::logic {

// Draws the same players in every run, unless --gtest_shuffle asks for others.
inline std::mt19937 DrawForPlayers() {
  const bool wantsOthers = GTEST_FLAG_GET(shuffle);
  return std::mt19937(wantsOthers ? unsigned(testing::UnitTest::GetInstance()->random_seed()) : 0u);
}

}  // namespace lumaro::logic
