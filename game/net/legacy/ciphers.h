#pragma once
// How the body of an older request travels: packed, then enciphered with a key made from a phrase that the server
// shares and from a new salt. The salt goes along, enciphered for the server alone.
#include <string>
#include <string_view>

namespace game::Network {

constexpr size_t kSaltLength = 16;

// All of them throw std::runtime_error when it can't be done.
std::string EncryptRijndael128(std::string_view body, std::string_view key, std::string_view iv);
std::string EncryptRsa(std::string_view salt);   // with the server's public key

struct Sealed {
  std::string key;    // the salt, as the address carries it before it is escaped
  std::string body;
};
Sealed Seal(std::string_view body);

// The server's end, with its private key as a PEM text.
std::string Unseal(const Sealed& request, const std::string& private_key);

}  // namespace game::Network
