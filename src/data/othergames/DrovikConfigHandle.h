#pragma once
#include <exception>

#include "data/ConfigHandle.h"
#include "data/ProtoInput.h"

namespace kestrun {

class ConfigLoadException final : public Error {
  using Error::Error;
};

// A database without a cached file or a shipped copy, for tools.
template <class TO>
class DrovikConfigHandle final : public Object, public IConfigHandle<TO> {
 public:
  explicit DrovikConfigHandle(Ptr<TO> database) : data(std::move(database)) {}
  TO& Data() override { return *data; }

  // Registers the database in the root. If the root already has one of its type, this throws an error.
  static Ref<IConfigHandle<TO>> Load(std::span<const std::uint8_t> bytes, DrovikRoot& root) {
    return core::New<DrovikConfigHandle>(FromBytes<TO>(bytes, root));
  }
  static Ref<IConfigHandle<TO>> Load(const std::string& file, DrovikRoot& root) {
    if (file.empty()) throw ConfigLoadException("Cannot load empty file");
    try {
      if (const std::optional<Bytes> bytes = ReadFile(file)) return Load(*bytes, root);
    } catch (const Error& cause) {
      std::throw_with_nested(Error(Concat("Failed to load file ", file, ". ", cause.what())));
    }
    throw ConfigLoadException("File does not exist: " + file);
  }

 private:
  Ptr<TO> data;
};

}  // namespace kestrun
