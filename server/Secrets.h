#pragma once

namespace lumaro::server {

std::string RandomText(int bytes);                 // random hexadecimal digits that nobody can guess
std::string Fingerprint(std::string_view secret);  // a hash that is stored instead of the secret

}  // namespace lumaro::server
