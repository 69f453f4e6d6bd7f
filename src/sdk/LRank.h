#pragma once

/// The day's best score, which the maker's pages are told. The game itself records none.
class LRank {
public:
    /// Takes the stored values; those of another day are gone.
    static void Initialize();

    static int highestScore();
    static int highestDistance();
};
