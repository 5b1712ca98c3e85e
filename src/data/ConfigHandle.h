#pragma once
#include "core/Files.h"
#include "data/DrovikRoot.h"

namespace kestrun {

// Owns one content database for the rest of the program. On first use it takes the best copy there is: the file kept
// from the last download, else the copy shipped with the app, else an empty database.
//   ConfigHandle<config::GameConfig> handle(root, bakedRoot);      handle.Data().GetCurrencyById(1)
class ConfigHandleBase : public Object {
 public:
  ConfigHandleBase(const TypeInfo& type, DrovikRoot& root, DrovikRoot& bakedRoot)
      : Root(root), BakedRoot(bakedRoot), type(type) {}

  Signal<> ConfigChanged;  // the data has been replaced
  DrovikRoot& Root;        // where the data is registered
  DrovikRoot& BakedRoot;   // where the shipped copy is registered

  std::string Name() const { return std::string(type.ShortName()); }
  const TypeInfo& GetDataType() const { return type; }
  virtual std::string Version() = 0;
  // empty: unknown
  const std::string& Checksum() const { return cachedChecksum.empty() ? bakedChecksum : cachedChecksum; }
  virtual std::string PreferredVariant() const { return {}; }  // which form of the database to ask the server for

  virtual DrovikDatabase& GetData();
  virtual DrovikDatabase& GetBakedData();
  bool HasData() const { return data != nullptr; }
  bool HasBaked() const { return baked != nullptr; }

  // Takes other data into use. Bytes that do not decode are the decoder's error, and the old data stays.
  void Set(std::span<const std::uint8_t> bytes);
  void Set(DrovikDatabase& config);
  // Keeps the bytes for the next start. They are not in use before Reload.
  void Save(std::span<const std::uint8_t> bytes);
  std::optional<Bytes> DataBytes() const;  // what the data is loaded from; the base of a binary patch

  // All three in this order: the next use begins with the shipped copy.
  void Reload() { data = nullptr; }
  void DeleteCached();
  void UnloadBaked() { baked = nullptr; }

  std::string GetCachePath() const;

 protected:
  virtual Ptr<DrovikDatabase> Load();
  void SetLoaded(Ptr<DrovikDatabase> loaded) { data = std::move(loaded); }  // without telling anybody
  DrovikDatabase* Loaded() const { return data.get(); }
  Ptr<DrovikDatabase> LoadBaked();

 private:
  Ptr<DrovikDatabase> LoadCache();
  Ptr<DrovikDatabase> Decode(std::span<const std::uint8_t> bytes, DrovikRoot& into) const;

  const TypeInfo& type;
  Ptr<DrovikDatabase> data;
  Ptr<DrovikDatabase> baked;
  std::string cachedChecksum;
  std::string bakedChecksum;
};

template <class TO>
class ConfigHandle : public ConfigHandleBase {
 public:
  ConfigHandle(DrovikRoot& root, DrovikRoot& bakedRoot) : ConfigHandleBase(TO::info, root, bakedRoot) {}
  TO& Data() { return static_cast<TO&>(GetData()); }
  TO& BakedConfig() { return static_cast<TO&>(GetBakedData()); }
  std::string Version() override { return Data().version; }
};

}  // namespace kestrun
