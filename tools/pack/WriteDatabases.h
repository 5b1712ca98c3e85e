#pragma once
#include <filesystem>

#include "core/storage/Files.h"
#include "data/ChecksumCalculator.h"
#include "data/ProtoOutput.h"

// Writes all databases, and a list of checksums. With these, the game recognises a damaged database.
void WriteDatabases(const auto& databases, const std::filesystem::path& folder) {
  std::string checksums;
  for (auto& database : databases) {
    const std::string name(database->Type().ShortName());
    const core::Bytes bytes = kestrun::ToBytes(*database);
    core::WriteFile(folder / (name + ".bytes"), bytes);
    checksums += kestrun::ChecksumCalculator::Calc(bytes) + " " + name + "\n";
  }
  core::WriteTextFile(folder / "Checksums.bytes", checksums);
}
