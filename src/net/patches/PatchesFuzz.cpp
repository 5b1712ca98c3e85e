// Applies downloaded differences between two versions of a database. Half of the inputs are whole patches. The others
// are only the contents of a patch, which is packed here, because the fuzzer cannot guess checksums.
#include <fuzzer/FuzzedDataProvider.h>

#include "core/testing/Fuzz.h"
#include "net/patches/BinaryPatchUtil.h"
#include "net/patches/CompressorStreamFactory.h"

using namespace lumaro::net;

static const core::Bytes& OldDatabase() {
  static const core::Bytes bytes(200, 'a');
  return bytes;
}

static core::Bytes PatchFrom(core::FuzzInput input) {
  FuzzedDataProvider from(input.data(), input.size());
  core::Bytes control, patch{'B', 'S', 'D', 'I', 'F', 'F', '4', '0'};
  const auto newSize = from.ConsumeIntegralInRange<std::int64_t>(-2, 1 << 20);
  for (int numbers = 3 * from.ConsumeIntegralInRange(0, 12); numbers--;)
    BinaryPatchUtil::WriteInt64(
        from.ConsumeBool() ? from.ConsumeIntegralInRange<int>(-80, 80) : from.ConsumeIntegral<std::int64_t>(), control);
  const auto difference = from.ConsumeBytes<std::uint8_t>(from.ConsumeIntegralInRange(0, 200));
  const auto extra = from.ConsumeRemainingBytes<std::uint8_t>();
  const core::Bytes packed[] = {
      CompressorStreamFactory::Compress("gz", control), CompressorStreamFactory::Compress("gz", difference),
      CompressorStreamFactory::Compress("gz", extra)};
  for (const std::int64_t number : {std::ssize(packed[0]), std::ssize(packed[1]), newSize})
    BinaryPatchUtil::WriteInt64(number, patch);
  for (const core::Bytes& block : packed) patch.insert(patch.end(), block.begin(), block.end());
  return patch;
}

void Prepare(core::FuzzSeeds& seeds) {
  core::Bytes newDatabase = OldDatabase();
  newDatabase[20] = 'b';
  newDatabase.resize(300, 'c');
  seeds.Add(1, BinaryPatchUtil::Create(OldDatabase(), newDatabase, "gz"));
  seeds.Add(0, core::Bytes(60, 7));
}

void Try(core::FuzzInput input) {
  if (input.empty()) return;
  const core::FuzzInput rest = input.subspan(1);
  if (input[0] % 2 == 1) BinaryPatchUtil::Apply(OldDatabase(), rest);
  else BinaryPatchUtil::Apply(OldDatabase(), PatchFrom(rest));
}
