#pragma once
#include "core/storage/Files.h"
#include "core/tasks/Task.h"
#include "data/DrovikRoot.h"

namespace kestrun {

// Gives access to a content database.
template <class TO>
class IConfigHandle {
 public:
  virtual ~IConfigHandle() = default;
  virtual TO& Data() = 0;
};

// Owns one content database. On first use it loads the file that was saved after the last download, or else the copy
// that was shipped with the app, or else an empty database.
//   ConfigHandle<config::GameConfig> handle(root, bakedRoot);      handle.Data().GetCurrencyById(1)
class ConfigHandleBase : public Object {
 public:
  ConfigHandleBase(const TypeInfo& type, DrovikRoot& root, DrovikRoot& bakedRoot)
      : Root(root), BakedRoot(bakedRoot), type(type) {}

  Signal<> ConfigChanged;  // dispatched when the data was replaced
  DrovikRoot& Root;        // where the data is registered
  DrovikRoot& BakedRoot;   // where the shipped copy is registered

  std::string Name() const { return std::string(type.ShortName()); }
  const TypeInfo& GetDataType() const { return type; }
  std::string Version() { return GetData().GetVersion(); }
  // empty: unknown
  const std::string& Checksum() const { return cachedChecksum.empty() ? bakedChecksum : cachedChecksum; }
  virtual std::string PreferredVariant() const { return {}; }  // the form of the database to request from the server

  virtual DrovikDatabase& GetData();
  virtual DrovikDatabase& GetBakedData();
  bool HasData() const { return data != nullptr; }
  bool HasBaked() const { return baked != nullptr; }

  // Replaces the data. If the bytes do not decode, the decoder's error is thrown and the old data stays.
  void Set(std::span<const std::uint8_t> bytes);
  void Set(DrovikDatabase& config);
  // Saves the bytes for the next start, while the picture goes on. The data in use changes only after Reload.
  Task<> Save(Bytes bytes);
  std::optional<Bytes> DataBytes() const;  // the bytes that the data is loaded from; the server's patches refer to them

  // To return to the shipped copy, call these three in this order.
  void Reload() { data = nullptr; }
  void DeleteCached();
  void UnloadBaked() { baked = nullptr; }

  virtual std::string GetCachePath() const;
  virtual std::string GetBakedResourcePath() const { return Name(); }

  // For any file. These set checksum to that of the bytes, or to an empty text if writing or decoding fails.
  static bool SaveToFile(std::span<const std::uint8_t> bytes, const std::string& path, std::string& checksum);
  Ptr<DrovikDatabase> LoadFromFile(const std::string& filename, DrovikRoot& root, std::string& checksum) const;

  // Tells tools about content that was missing during play: the table, the key and the value.
  Signal<std::string, std::string, Ptr<ProtoItem>> OnInGameMissingData;
  void HandleInGameMissingData(const std::string& table, const std::string& key, const Ptr<ProtoItem>& value) {
    OnInGameMissingData.Dispatch(table, key, value);
  }

 protected:
  virtual bool IsCacheExpired() const { return false; }  // true: Load deletes the cached file and uses the shipped copy
  virtual Ptr<DrovikDatabase> Load();
  void SetLoaded(Ptr<DrovikDatabase> loaded) { data = std::move(loaded); }  // does not dispatch ConfigChanged
  DrovikDatabase* Loaded() const { return data.get(); }
  Ptr<DrovikDatabase> LoadBaked();
  // Registers it in BakedRoot and replaces a database of the same type there.
  void SetBakedData(Ptr<DrovikDatabase> database);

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
  void SetBaked(const Ptr<TO>& config) { SetBakedData(config.get()); }  // replaces the shipped copy
};

}  // namespace kestrun
