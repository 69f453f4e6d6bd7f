#pragma once
#include "engine/Field.h"
#include "engine/Maths.h"

#include <functional>
#include <vector>

/// Values at given times with a smooth way between them that never swings past a key. Before the first key and after
/// the last it holds their values.
template <class T>
class Keys {
public:
    bool isEmpty() const { return keys_.empty(); }
    double end() const { return keys_.empty() ? 0 : keys_.back().time; }
    void add(double time, const T& value); ///< in order of time
    void smooth();                         ///< when all are there
    void retime(const std::function<double(double)>& way);
    T at(double time) const;

private:
    struct Key {
        double time;
        T value;
        T slope;
    };
    std::vector<Key> keys_;
};

/// A number over time, set by content: one number, points by time ({"0": 1, "0.4": 2.5}), or the name of a file in
/// "curves/" that holds them. One that nobody set reads 1.
class Curve {
public:
    bool isSet() const { return !keys_.isEmpty(); }
    float at(double time) const { return isSet() ? keys_.at(time) : 1; }

    friend void readValue(const Json& from, Curve& value, ContentReader& reader);

private:
    Keys<float> keys_;
};

/// Points by time, as curves and clips write them: {"0": …, "0.4": …}.
void readTimes(const Json& from, ContentReader& reader, const std::function<void(double, const Json&)>& read,
               double least = 0);
template <class T>
void readKeys(const Json& from, Keys<T>& keys, ContentReader& reader);
