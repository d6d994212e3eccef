// Carries the precompiled headers that every part shares.
