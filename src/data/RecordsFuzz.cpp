// Reads records of all types, as they are stored, downloaded and sent. The first two bytes select the type.
#include "data/DrovikJson.h"
#include "data/testing/RecordMutator.h"

using namespace kestrun;

static const TypeInfo& TypeOf(FuzzInput input) {
  const auto all = AllRecords();
  const TypeInfo& type = *all[(input[0] | input[1] << 8) % all.size()];
  return type.base ? *type.base : type;
}

void Prepare(FuzzSeeds& seeds) {
  const auto all = AllRecords();
  for (std::size_t index = 0; index < all.size(); index += 7) {
    const Bytes start{std::uint8_t(index), std::uint8_t(index >> 8), 8, 1};
    seeds.Add(start);
  }
}

void Try(FuzzInput input) {
  if (input.size() < 2) return;
  const TypeInfo& type = TypeOf(input);
  DrovikRoot first, second, third;
  const Bytes written = ToBytes(*FromBytes(input.subspan(2), type, first));
  const Ptr<ProtoItem> record = FromBytes(written, type, second);
  if (ToBytes(*record) != written) std::abort();  // it reads its own bytes differently
  if (written.size() < 4096) DrovikJson::Deserialize(DrovikJson::Serialize(*record), type, third);
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t most, unsigned seed) {
  RecordMutator mutator(seed);
  const auto all = AllRecords();
  std::size_t index = size < 2 ? 0 : (data[0] | data[1] << 8) % all.size();
  if (mutator.OneIn(20)) index = mutator.random() % all.size();
  const Bytes start{std::uint8_t(index), std::uint8_t(index >> 8)};
  const FuzzInput rest = size < 2 ? FuzzInput() : FuzzInput(data + 2, size - 2);
  if (mutator.OneIn(2)) return LLVMFuzzerMutate(data, size, most);
  const Bytes changed = mutator.Changed(*all[index], rest);
  // A new database registers itself.
  for (const auto& database : std::vector(DefaultRoot().GetDbs())) DefaultRoot().Unregister(database->Type());
  return RecordMutator::Replace({data, size}, most, start, changed);
}
