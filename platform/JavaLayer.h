#pragma once

#include <functional>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

/// A value that crosses between the game and the Java layer: a text in UTF-8, an int or a double.
class JavaValue
{
public:
    JavaValue(std::string text = "") : mKind('S'), mText(std::move(text)) {}
    JavaValue(const char* text) : JavaValue(std::string(text)) {}
    JavaValue(int number) : mKind('I'), mText(std::to_string(number)), mNumber(number) {}
    JavaValue(double number) : mKind('D'), mText(std::to_string(number)), mNumber(number) {}

    /// 'S', 'I' or 'D'.
    char kind() const { return mKind; }
    /// A number reads as its digits.
    const std::string& text() const { return mText; }
    int integer() const { return static_cast<int>(mNumber); }
    double real() const { return mNumber; }
    bool operator==(const JavaValue&) const = default;

private:
    char mKind;
    std::string mText;
    double mNumber = 0;
};

using JavaArguments = std::vector<JavaValue>;

/// A row of the tables: one letter of `JavaValue::kind` for each argument; 'V' where there is no result.
struct JavaSignature {
    std::string_view name;
    std::string_view arguments;
    char result = 'V';
};

/// The static methods of the app's activity that the game calls.
std::span<const JavaSignature> javaMethods();
/// The methods of the publisher edition's activity object.
std::span<const JavaSignature> editionMethods();
/// The native methods of the activity's class, which the library exports.
std::span<const JavaSignature> nativeMethods();

/// The one door between the game and the phone's Java layer. `jni/` stands behind it on a phone, `desktop/` in a window
/// and in tests. Main thread only.
class JavaLayer
{
public:
    using Function = std::function<JavaValue(const JavaArguments&)>;

    // --- From the game to Java. A method that the phone lacks is skipped and answers "" or 0. ---
    std::string call(const std::string& method, const JavaArguments& arguments = {});
    /// Numbers come back as decimal text; what doesn't parse is 0.
    int askNumber(const std::string& method);
    /// Null takes the method away.
    void provide(std::string_view method, Function function);

    // --- From Java to the game ---
    JavaValue callNative(const std::string& method, const JavaArguments& arguments = {});
    void exportNative(std::string_view method, Function function);

    /// The phone's Java machine, for the kits that ask for it; null elsewhere.
    void* virtualMachine = nullptr;

private:
    std::map<std::string, Function> mJava, mNatives;
};

JavaLayer& java();
