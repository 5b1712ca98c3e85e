#pragma once
#include <map>

namespace lumaro::server {

class LocalServer;

// What a developer or a test may make the server do. Each control has a name and takes named values.
namespace Controls {

using Values = std::map<std::string, std::string>;
void Use(LocalServer& server, const std::string& name, const Values& values);  // an Error that says what is wrong
std::string Help();

}  // namespace Controls

}  // namespace lumaro::server
