#include "engine/assets/PackWriter.h"

#include <utility>

namespace engine {

namespace {

void Put(std::vector<std::uint8_t>& bytes, std::uint64_t number, int size) {
  for (int i = 0; i < size; ++i) bytes.push_back(static_cast<std::uint8_t>(number >> (i * 8)));
}

void Put(std::vector<std::uint8_t>& bytes, const std::string& text) {
  Put(bytes, text.size(), 2);
  bytes.insert(bytes.end(), text.begin(), text.end());
}

std::uint64_t Aligned(std::uint64_t offset) {
  return (offset + PackWriter::kAlignment - 1) / PackWriter::kAlignment * PackWriter::kAlignment;
}

}  // namespace

void PackWriter::Add(std::string name, std::string catalogueId, std::string type, std::vector<std::uint8_t> content) {
  entries.push_back({std::move(name), std::move(catalogueId), std::move(type), std::move(content)});
}

std::vector<std::uint8_t> PackWriter::Finish() const {
  std::uint64_t offset = 16;
  for (const Entry& entry : entries) offset += entry.name.size() + entry.catalogueId.size() + entry.type.size() + 34;

  std::vector<std::uint8_t> bytes(kMagic, kMagic + 4);
  Put(bytes, kVersion, 4);
  Put(bytes, flags, 4);
  Put(bytes, entries.size(), 4);
  for (const Entry& entry : entries) {
    offset = Aligned(offset);
    Put(bytes, entry.name);
    Put(bytes, entry.catalogueId);
    Put(bytes, entry.type);
    Put(bytes, kStored, 4);
    Put(bytes, offset, 8);
    Put(bytes, entry.content.size(), 8);
    Put(bytes, entry.content.size(), 8);
    offset += entry.content.size();
  }
  for (const Entry& entry : entries) {
    bytes.resize(Aligned(bytes.size()));
    bytes.insert(bytes.end(), entry.content.begin(), entry.content.end());
  }
  return bytes;
}

}  // namespace engine
