#pragma once
/// What the shop and the gifts do to the pages that they lie over.

/// Draws the open upgrade pages anew, after something was bought above them.
void RefreshOpenPages();

/// Takes the pet page's model away, which would show through, or brings it back.
void CoverPet(bool isCovered);
