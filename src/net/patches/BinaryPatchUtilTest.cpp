#include "net/patches/BinaryPatchUtil.h"

#include <gtest/gtest.h>

#include "core/random/QVRandom.h"
#include "net/patches/CompressorStreamFactory.h"

namespace lumaro::net {

namespace {

Bytes Noise(QVRandom& random, int size, int kinds = 256) {
  Bytes bytes(size);
  for (std::uint8_t& byte : bytes) byte = random.Range(0, kinds);
  return bytes;
}

// Builds a patch by hand, with both compressions.
Bytes PatchOf(std::int64_t newSize, const std::vector<std::int64_t>& entries, const Bytes& diff, const Bytes& extra) {
  Bytes control, patch = {'B', 'S', 'D', 'I', 'F', 'F', '4', '0'};
  for (std::int64_t number : entries) BinaryPatchUtil::WriteInt64(number, control);
  const Bytes blocks[] = {
      CompressorStreamFactory::Compress("bzip2", control), CompressorStreamFactory::Compress("GZ", diff),
      CompressorStreamFactory::Compress("bzip2", extra)};
  for (std::int64_t number : {std::ssize(blocks[0]), std::ssize(blocks[1]), newSize})
    BinaryPatchUtil::WriteInt64(number, patch);
  for (const Bytes& block : blocks) patch.insert(patch.end(), block.begin(), block.end());
  return patch;
}

TEST(Patches, FollowTheirControlBlock) {
  const Bytes old = {10, 20, 255};
  EXPECT_EQ(BinaryPatchUtil::Apply(old, PatchOf(7, {2, 1, -1, 4, 0, 0}, {1, 0, 0, 2, 7, 8}, {99})),
            (Bytes{11, 20, 99, 20, 1, 7, 8}));
  Bytes minusTwo;
  BinaryPatchUtil::WriteInt64(-2, minusTwo);
  EXPECT_EQ(minusTwo, (Bytes{2, 0, 0, 0, 0, 0, 0, 0x80}));
}

TEST(Patches, ThatDoNotAddUpAreRefused) {
  const Bytes old = {1, 2, 3}, good = PatchOf(1, {1, 0, 0}, {0}, {});
  const struct {
    Bytes patch;
    const char* why;
  } cases[] = {
      {Bytes(40, 'B'), "no signature"},
      {Bytes(good.begin(), good.end() - 1), "cut off"},
      {PatchOf(-1, {}, {}, {}), "a negative size"},
      {PatchOf(1ll << 40, {}, {}, {}), "a terabyte"},
      {PatchOf(1, {2, 0, 0}, {0}, {}), "adds too much"},
      {PatchOf(1, {0, 2, 0}, {}, {0}), "copies too much"},
      {PatchOf(1, {-1, 0, 0, 1, 0, 0}, {0}, {}), "adds less than nothing"},
      {PatchOf(1, {0, 0, -1, 1, 0, 0}, {0}, {}), "reads before the old file"},
      {PatchOf(1, {0, 0, 0, 0, 0, 0}, {}, {}), "never gets anywhere"},
      {PatchOf(1, {1, 0, 0}, Bytes(100'000), {}), "a block larger than the result"}};
  for (auto& c : cases) EXPECT_THROW(BinaryPatchUtil::Apply(old, c.patch), Error) << c.why;
}

TEST(Patches, TurnAnyFileIntoAnyOther) {
  QVRandom random(7);
  for (int round = 0; round < 150; ++round) {
    const int kinds = round % 3 == 0 ? 256 : 1 + round % 4;
    const Bytes old = Noise(random, round < 2 ? 0 : random.Range(0, 400), kinds);
    Bytes changed;
    for (int pieces = round % 7; pieces > 0; --pieces) {
      const int from = random.Range(0, int(old.size()) + 1);
      const int to = random.Range(from, int(old.size()) + 1);
      changed.insert(changed.end(), old.begin() + from, old.begin() + to);
      for (std::uint8_t byte : Noise(random, pieces % 3, kinds)) changed.push_back(byte);
    }
    ASSERT_EQ(BinaryPatchUtil::Apply(old, BinaryPatchUtil::Create(old, changed, round % 2 ? "gz" : "bzip2")), changed)
        << round;
  }
}

TEST(Patches, OfASmallChangeAreSmall) {
  QVRandom random(1);
  const Bytes old = Noise(random, 20'000);
  Bytes changed = old;
  std::rotate(changed.begin(), changed.begin() + 5000, changed.end());
  for (int at : {100, 9000, 9001}) ++changed[at];
  EXPECT_LT(BinaryPatchUtil::Create(old, changed, "bzip2").size(), 250u);
}

}  // namespace

}  // namespace lumaro::net
