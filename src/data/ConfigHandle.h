#pragma once
#include "core/Files.h"
#include "data/DrovikRoot.h"

namespace kestrun {

// Whatever has a content database to offer.
template <class TO>
class IConfigHandle {
 public:
  virtual ~IConfigHandle() = default;
  virtual TO& Data() = 0;
};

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

  virtual std::string GetCachePath() const;
  virtual std::string GetBakedResourcePath() const { return Name(); }

  // For any file. checksum becomes that of its bytes, or empty when they could not be written or decoded.
  bool SaveToFile(std::span<const std::uint8_t> bytes, const std::string& path, std::string& checksum) const;
  Ptr<DrovikDatabase> LoadFromFile(const std::string& filename, DrovikRoot& root, std::string& checksum) const;

  // For tools that want to hear of content found missing during play: the table, the key and the value.
  Signal<std::string, std::string, Ptr<ProtoItem>> OnInGameMissingData;
  void HandleInGameMissingData(const std::string& table, const std::string& key, const Ptr<ProtoItem>& value) {
    OnInGameMissingData.Dispatch(table, key, value);
  }

 protected:
  virtual bool IsCacheExpired() const { return false; }  // true: Load deletes the cache and takes the shipped copy
  virtual Ptr<DrovikDatabase> Load();
  void SetLoaded(Ptr<DrovikDatabase> loaded) { data = std::move(loaded); }  // without telling anybody
  DrovikDatabase* Loaded() const { return data.get(); }
  Ptr<DrovikDatabase> LoadBaked();
  void SetBakedData(Ptr<DrovikDatabase> database);  // registers it in BakedRoot, in place of one of its type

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
class ConfigHandle : public ConfigHandleBase, public IConfigHandle<TO> {
 public:
  ConfigHandle(DrovikRoot& root, DrovikRoot& bakedRoot) : ConfigHandleBase(TO::info, root, bakedRoot) {}
  TO& Data() override { return static_cast<TO&>(GetData()); }
  TO& BakedConfig() { return static_cast<TO&>(GetBakedData()); }
  void SetBaked(const Ptr<TO>& config) { SetBakedData(config.get()); }  // in place of the shipped copy
  std::string Version() override { return Data().version; }
};

}  // namespace kestrun
