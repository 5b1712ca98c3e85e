#pragma once
#include <string>
#include <vector>

namespace lumaro {

// A folder of the app's data for what developers share from a device.
class ExportFolder {
 public:
  explicit ExportFolder(const char* name) : name(name) {}

  std::string Path() const;
  std::string PathOf(std::string_view fileName) const { return Concat(Path(), "/", fileName); }
  void Write(const std::string& fileName,
             const std::string& text) const;  // nothing for an empty text or an unsafe name
  std::vector<std::string> Files() const;     // their paths, in the order of their names
  void Clear() const;
  void Share() const;  // all files at once
  static void Share(const std::vector<std::string>& files);

 private:
  const char* name;
};

}  // namespace lumaro
