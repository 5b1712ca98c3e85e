#pragma once
#include "core/objects/Object.h"
#include "core/storage/Files.h"
#include "core/time/DateTime.h"

namespace core {

// Stores downloaded files, each under an id. An id that leads out of the storage's folder throws an Error.
class IFileStorage {
 public:
  virtual ~IFileStorage() = default;
  virtual bool GetExists(const std::string& id) const = 0;
  virtual std::string GetFilepath(const std::string& id) const = 0;
  virtual void Store(std::span<const std::uint8_t> bytes, const std::string& id) = 0;
  virtual void Remove(const std::string& id) = 0;
  virtual void Purge(DateTime notAccessedSinceUtc) = 0;  // deletes files that were neither read nor written since then
};

// Stores the files in one folder and creates that folder if it is missing.
class FileStorage final : public Object, public IFileStorage {
 public:
  explicit FileStorage(std::string folder);
  bool GetExists(const std::string& id) const override;
  std::string GetFilepath(const std::string& id) const override;
  void Store(std::span<const std::uint8_t> bytes, const std::string& id) override { WriteFile(GetFilepath(id), bytes); }
  void Remove(const std::string& id) override;
  void Purge(DateTime notAccessedSinceUtc) override;

 private:
  std::string dir;
};

}  // namespace core
