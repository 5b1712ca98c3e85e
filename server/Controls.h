#pragma once
#include <map>

namespace lumaro::server {

class LocalServer;

// Lets developers and tests control the server. Each control has a name and named values.
namespace Controls {

using Values = std::map<std::string, std::string>;
// Throws an Error that explains a wrong name or value.
void Use(LocalServer& server, const std::string& name, const Values& values);
std::string Help();

}  // namespace Controls

}  // namespace lumaro::server
