/*
 * Encrypts secrets on their way into the settings and decrypts them on the way out. `write` goes
 * through `seal`, and `read` through `unseal`; both use `crypt`, which asks `deviceKey` for the
 * key each time. A prefix tells a sealed value from one in the clear. Failures come out as an
 * empty string, not as an exception.
 */
#include "platform/ProtectedStorage.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <charconv>
#include <fcntl.h>
#include <filesystem>
#include <memory>
#include <optional>
#include <unistd.h>

namespace
{
/// Then in hexadecimal digits: the nonce, the text encrypted with AES-256-GCM, the tag.
constexpr std::string_view kSealed = "sealed:";
// The nonce and the tag add 28 bytes, and each byte takes two digits: a secret of 5 bytes becomes
// 66 digits after the prefix.
constexpr int kKeySize = 32, kNonceSize = 12, kTagSize = 16;

unsigned char* bytes(std::string& text)
{
    return reinterpret_cast<unsigned char*>(text.data());
}

std::string randomBytes(int count)
{
    std::string result(count, '\0');
    return RAND_bytes(bytes(result), count) == 1 ? result : "";
}

/// Made when it is first needed. One that can't be kept, as on a full disk, opens what is stored until the game ends.
std::string deviceKey()
{
    const std::string path = files().writablePath() + "storage.key";
    // A file of any other size, such as one cut short by a full disk, counts as no key and is
    // written anew.
    if (const std::optional<std::string> kept = files().read(path); kept && kept->size() == kKeySize)
        return *kept;
    // Static, so that later calls get the same key even when the file couldn't be written.
    static const std::string key = randomBytes(kKeySize);
    std::error_code ignored;
    std::filesystem::create_directories(files().writablePath(), ignored);
    if (const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600); file >= 0) {
        if (::write(file, key.data(), key.size()) != kKeySize)
            logLine("The key of the stored secrets can't be kept");
        close(file);
    }
    return key;
}

/// Encrypting fills the tag; decrypting checks it.
std::optional<std::string> crypt(bool encrypts, std::string nonce, std::string text, std::string& tag)
{
    std::string key = deviceKey();
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int size = static_cast<int>(text.size());
    // The order matters: for decrypting, the tag must be set before the final step, which checks
    // it; for encrypting, it exists only after that step. GCM keeps the length, so the text is
    // overwritten in place. An empty key or nonce, left by a failed `randomBytes`, stops the
    // chain.
    const bool done =
        cipher && !key.empty() && nonce.size() == kNonceSize &&
        EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytes(key), bytes(nonce), encrypts) == 1 &&
        EVP_CipherUpdate(cipher.get(), bytes(text), &size, bytes(text), size) == 1 &&
        (encrypts || EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kTagSize, tag.data()) == 1) &&
        EVP_CipherFinal_ex(cipher.get(), bytes(text), &size) == 1 &&
        (!encrypts || EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kTagSize, tag.data()) == 1);
    return done ? std::optional(text) : std::nullopt;
}

std::string seal(const std::string& secret)
{
    // Fresh for each secret, since GCM must not use a nonce twice with one key. The same secret
    // therefore looks different each time it is stored.
    const std::string nonce = randomBytes(kNonceSize);
    std::string tag(kTagSize, '\0');
    const std::optional<std::string> encrypted = crypt(true, nonce, secret, tag);
    if (!encrypted) {
        logLine("A secret can't be encrypted, and isn't stored");
        return "";
    }
    std::string sealed(kSealed);
    for (const unsigned char byte : nonce + *encrypted + tag)
        sealed += format("%02x", byte);
    return sealed;
}

std::string unseal(std::string_view digits)
{
    std::string raw(digits.size() / 2, '\0');
    // A pair that isn't hexadecimal raises no error here; a byte that comes out changed fails the
    // tag check in `crypt`.
    for (size_t i = 0; i < raw.size(); ++i)
        std::from_chars(digits.data() + 2 * i, digits.data() + 2 * i + 2, bytes(raw)[i], 16);
    // Shorter input would make the subtractions below wrap around. Exactly 28 bytes is an empty
    // text.
    if (raw.size() < kNonceSize + kTagSize)
        return "";
    std::string tag = raw.substr(raw.size() - kTagSize);
    const std::string encrypted = raw.substr(kNonceSize, raw.size() - kNonceSize - kTagSize);
    return crypt(false, raw.substr(0, kNonceSize), encrypted, tag).value_or("");
}
} // namespace

std::string protectedStorage::read(const std::string& name)
{
    const std::string stored = settings().text(name);
    if (stored.starts_with(kSealed))
        return unseal(std::string_view(stored).substr(kSealed.size()));
    if (!stored.empty())
        write(name, stored);
    return stored;
}

void protectedStorage::write(const std::string& name, const std::string& secret)
{
    // An empty secret is stored as empty, not sealed, so it reads back as none.
    settings().setText(name, secret.empty() ? "" : seal(secret));
    settings().flush();
}
